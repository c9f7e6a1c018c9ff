import { expect, test } from 'vitest';
import type { IFullList, ListInfo, ListItem } from '../model/lists';
import { MetadataType, type ProductRecommendationsMetadata } from '../model/metadata';
import { initialListState, listReducer } from './list';
import {
  addBatchItemsComplete,
  addItemComplete,
  changeCategoryComplete,
  createListComplete,
  deleteItemComplete,
  fetchAllListItemsByListIdV2Complete,
  fetchListItemsComplete,
  fetchListsV2Complete,
  fetchPaginatedListItemsByListIdV2Complete,
  type ListAction,
  resetStore,
  updateListItem,
} from './listActions';

const anItem = (id: string, fields: Partial<ListItem> = {}): ListItem => ({
  id,
  listId: 'L',
  mergedListId: 'L',
  value: id,
  encryptedValue: '',
  createdDateTime: 1,
  updatedDateTime: 1,
  categoryValue: '',
  customerId: 'ann',
  itemType: 'KEYWORD',
  completed: false,
  version: 1,
  ...fields,
});
const aList = (listId: string, listItems: readonly ListItem[] = [], info: Partial<ListInfo> = {}): IFullList => ({
  listInfo: {
    listId,
    listOfListIds: [listId],
    listName: listId,
    defaultList: false,
    listType: 'LIST',
    archivedList: false,
    customerId: 'ann',
    version: 1,
    ...info,
  },
  listItems,
  listMetadata: [],
});
const fetched = (...lists: IFullList[]) =>
  fetchListItemsComplete({
    status: true,
    syncing: false,
    allLists: new Map(lists.map((list) => [list.listInfo.listId, list])),
  });
const after = (...actions: readonly ListAction[]) => actions.reduce(listReducer, initialListState);
const items = (state: ReturnType<typeof after>, listId = 'L') => state.allLists.get(listId)?.listItems ?? [];
const ids = (state: ReturnType<typeof after>) => items(state).map(({ id }) => id);

test('a fetch marks what others have changed or added, and nothing the first time', () => {
  const first = fetched(aList('L', [anItem('a', { localId: 'own' }), anItem('b'), anItem('c'), anItem('d')]));
  const sources = (...changed: ListItem[]) =>
    Object.fromEntries(
      items(after(first, fetched(aList('L', changed)))).map(({ id, updateSource }) => [id, updateSource]),
    );
  expect(items(after(first)).every(({ updateSource }) => updateSource === undefined)).toBe(true);
  expect(
    sources(
      anItem('a', { version: 2 }),
      anItem('b', { version: 2, value: 'B' }),
      anItem('c', { completed: true }),
      anItem('new'),
    ),
  ).toEqual({ a: undefined, b: 'REMOTE', c: undefined, new: 'REMOTE' });
  expect(items(after(first, fetched(aList('L', [anItem('a', { version: 2 })]))))[0]?.localId).toBe('own');
});

test('what a fetch does not change stays the very same record, down to the item', () => {
  const answer = () =>
    fetched(aList('L', [anItem('a'), anItem('b')]), aList('M', [anItem('c', { mergedListId: 'M' })]));
  const before = after(answer());
  const same = listReducer(before, answer());
  expect(same.allLists).toBe(before.allLists);
  const changed = listReducer(before, fetched(aList('L', [anItem('a'), anItem('b', { version: 2 })]), aList('M')));
  expect(items(changed)[0]).toBe(items(before)[0]);
  expect(items(changed)[1]).not.toBe(items(before)[1]);
});

test.each<[string, readonly IFullList[], string]>([
  [
    'the last default list is shown first',
    [aList('A', [], { defaultList: true }), aList('B', [], { defaultList: true })],
    'B',
  ],
  ['a shared list is never the default', [aList('A', [], { defaultList: true, shareType: 'SHARED_LIST' })], ''],
  ['the current list stays while it is there', [aList('X'), aList('B', [], { defaultList: true })], 'X'],
])('%s', (_, lists, current) => {
  const state = listReducer({ ...initialListState, currentListId: 'X' }, fetched(...lists));
  expect(state.currentListId).toBe(current);
});

test('a changed item moves to the end; completions never leave a second row', () => {
  const list = fetched(aList('L', [anItem('a', { updateSource: 'REMOTE' }), anItem('b')]));
  const changed = after(list, updateListItem(anItem('a', { updateSource: 'REMOTE', completed: true })));
  expect(ids(changed)).toEqual(['b', 'a']);
  expect(items(changed)[1]?.updateSource).toBe('LOCAL');

  const temporary = anItem('offline1', { localId: '1' });
  // A read has brought the new item before its creation is answered.
  expect(ids(after(list, addItemComplete(anItem('b', { localId: '1' }), true, temporary)))).toEqual(['a', 'b']);
  expect(ids(after(list, deleteItemComplete(anItem('a'), false)))).toEqual(['b', 'a']);
  expect(ids(after(list, addBatchItemsComplete([anItem('c', { localId: '' })], true)))).toEqual(['a', 'b', 'c']);
});

test('recommendations that the answer leaves out as unchanged stay', () => {
  const recommendations: ProductRecommendationsMetadata = {
    type: MetadataType.PRODUCT_RECOMMENDATIONS_METADATA,
    createTime: 0,
    createClientIdentity: '',
    brandId: 'norra',
  };
  const tag = (newETag: boolean) =>
    ({
      type: MetadataType.PRODUCT_RECOMMENDATION_ETAG,
      createTime: 0,
      createClientIdentity: '',
      etag: 'e1',
      newETag,
    }) as const;
  const first = { ...aList('L', [anItem('a', { listItemMetadata: [recommendations] })]), listMetadata: [tag(true)] };
  const second = { ...aList('L', [anItem('a', { listItemMetadata: [] })]), listMetadata: [tag(false)] };
  const state = after(fetched(first), fetched(second));
  expect(items(state)[0]?.listItemMetadata).toEqual([recommendations]);
  expect(state.eTagContext.lists).toEqual([
    { listId: 'L', eTags: [{ name: MetadataType.PRODUCT_RECOMMENDATION_ETAG, value: 'e1' }] },
  ]);
});

test('pages: the first takes the place of all items, a further one is added and ends the waiting', () => {
  const page = (nextToken: string | undefined, ...listItems: ListItem[]) => ({ ...aList('L', listItems), nextToken });
  const first = after(fetchPaginatedListItemsByListIdV2Complete(true, page('t1', anItem('a'))));
  expect(first).toMatchObject({ currentListId: 'L' });
  expect(first.allLists.get('L')?.nextToken).toBe('t1');
  const whole = listReducer(first, fetchPaginatedListItemsByListIdV2Complete(false, page('t2', anItem('b')), 't1'));
  expect(ids(whole)).toEqual(['a', 'b']);
  expect(whole.allLists.get('L')?.nextToken).toBeUndefined();
  const again = listReducer(first, fetchPaginatedListItemsByListIdV2Complete(false, page('t9', anItem('c'))));
  expect([ids(again), again.allLists.get('L')?.nextToken]).toEqual([['c'], 't1']);
});

test('list headers keep the items held and drop lists that are gone', () => {
  const state = after(
    fetchAllListItemsByListIdV2Complete(false, aList('L', [anItem('a')])),
    fetchAllListItemsByListIdV2Complete(false, aList('gone')),
    fetchListsV2Complete(new Map([['L', aList('L', [], { listName: 'Weekend' })]])),
  );
  expect([...state.allLists.keys()]).toEqual(['L']);
  expect(state.allLists.get('L')).toMatchObject({ listInfo: { listName: 'Weekend' }, listItems: [{ id: 'a' }] });
});

test('a new list moves to its own id, a category counts for a word in any case, a reset forgets all', () => {
  const temporary = aList('offline1').listInfo;
  const made = after(fetched(aList('offline1'), aList('L')), createListComplete(aList('N').listInfo, true, temporary));
  expect([...made.allLists.keys()]).toEqual(['L', 'N']);
  const override = (keyword: string, categoryId: number) =>
    ({
      type: MetadataType.CATEGORY_OVERRIDE_METADATA,
      createTime: 0,
      createClientIdentity: '',
      version: 1,
      categoryType: '',
      keyword,
      categoryId,
    }) as const;
  const { listInfo } = aList('L');
  const moved = [override('milk', 1), override('Milk', 2)].reduce(
    (state, entry) => listReducer(state, changeCategoryComplete(listInfo, entry)),
    made,
  );
  expect(moved.allLists.get('L')?.listMetadata).toEqual([override('Milk', 2)]);
  expect(listReducer(moved, resetStore())).toBe(initialListState);
});
