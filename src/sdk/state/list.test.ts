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

const createTestItem = (id: string, fields: Partial<ListItem> = {}): ListItem => ({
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
const createTestList = (
  listId: string,
  listItems: readonly ListItem[] = [],
  info: Partial<ListInfo> = {},
): IFullList => ({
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

test('a fetch marks items that were added or changed elsewhere, but none the first time', () => {
  const first = fetched(
    createTestList('L', [
      createTestItem('a', { localId: 'own' }),
      createTestItem('b'),
      createTestItem('c'),
      createTestItem('d'),
    ]),
  );
  const sources = (...changed: ListItem[]) =>
    Object.fromEntries(
      items(after(first, fetched(createTestList('L', changed)))).map(({ id, updateSource }) => [id, updateSource]),
    );
  expect(items(after(first)).every(({ updateSource }) => updateSource === undefined)).toBe(true);
  expect(
    sources(
      createTestItem('a', { version: 2 }),
      createTestItem('b', { version: 2, value: 'B' }),
      createTestItem('c', { completed: true }),
      createTestItem('new'),
    ),
  ).toEqual({ a: undefined, b: 'REMOTE', c: undefined, new: 'REMOTE' });
  expect(items(after(first, fetched(createTestList('L', [createTestItem('a', { version: 2 })]))))[0]?.localId).toBe(
    'own',
  );
});

test('a fetch keeps the objects of unchanged lists and items', () => {
  const response = () =>
    fetched(
      createTestList('L', [createTestItem('a'), createTestItem('b')]),
      createTestList('M', [createTestItem('c', { mergedListId: 'M' })]),
    );
  const before = after(response());
  const same = listReducer(before, response());
  expect(same.allLists).toBe(before.allLists);
  const changed = listReducer(
    before,
    fetched(createTestList('L', [createTestItem('a'), createTestItem('b', { version: 2 })]), createTestList('M')),
  );
  expect(items(changed)[0]).toBe(items(before)[0]);
  expect(items(changed)[1]).not.toBe(items(before)[1]);
});

test.each<[string, readonly IFullList[], string]>([
  [
    'selects the last default list',
    [createTestList('A', [], { defaultList: true }), createTestList('B', [], { defaultList: true })],
    'B',
  ],
  ['never selects a shared list', [createTestList('A', [], { defaultList: true, shareType: 'SHARED_LIST' })], ''],
  [
    'keeps the current list if it still exists',
    [createTestList('X'), createTestList('B', [], { defaultList: true })],
    'X',
  ],
])('%s', (_, lists, current) => {
  const state = listReducer({ ...initialListState, currentListId: 'X' }, fetched(...lists));
  expect(state.currentListId).toBe(current);
});

test('a changed item moves to the end, and a response never adds a second row', () => {
  const list = fetched(createTestList('L', [createTestItem('a', { updateSource: 'REMOTE' }), createTestItem('b')]));
  const changed = after(list, updateListItem(createTestItem('a', { updateSource: 'REMOTE', completed: true })));
  expect(ids(changed)).toEqual(['b', 'a']);
  expect(items(changed)[1]?.updateSource).toBe('LOCAL');

  const temporary = createTestItem('offline1', { localId: '1' });
  // A read has returned the new item before the response to its creation.
  expect(ids(after(list, addItemComplete(createTestItem('b', { localId: '1' }), true, temporary)))).toEqual(['a', 'b']);
  expect(ids(after(list, deleteItemComplete(createTestItem('a'), false)))).toEqual(['b', 'a']);
  expect(ids(after(list, addBatchItemsComplete([createTestItem('c', { localId: '' })], true)))).toEqual([
    'a',
    'b',
    'c',
  ]);
});

test('keeps product recommendations that the response omits as unchanged', () => {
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
  const first = {
    ...createTestList('L', [createTestItem('a', { listItemMetadata: [recommendations] })]),
    listMetadata: [tag(true)],
  };
  const second = {
    ...createTestList('L', [createTestItem('a', { listItemMetadata: [] })]),
    listMetadata: [tag(false)],
  };
  const state = after(fetched(first), fetched(second));
  expect(items(state)[0]?.listItemMetadata).toEqual([recommendations]);
  expect(state.eTagContext.lists).toEqual([
    { listId: 'L', eTags: [{ name: MetadataType.PRODUCT_RECOMMENDATION_ETAG, value: 'e1' }] },
  ]);
});

test('the first page replaces all items, a further one is appended and clears the next token', () => {
  const page = (nextToken: string | undefined, ...listItems: ListItem[]) => ({
    ...createTestList('L', listItems),
    nextToken,
  });
  const first = after(fetchPaginatedListItemsByListIdV2Complete(true, page('t1', createTestItem('a'))));
  expect(first).toMatchObject({ currentListId: 'L' });
  expect(first.allLists.get('L')?.nextToken).toBe('t1');
  const whole = listReducer(
    first,
    fetchPaginatedListItemsByListIdV2Complete(false, page('t2', createTestItem('b')), 't1'),
  );
  expect(ids(whole)).toEqual(['a', 'b']);
  expect(whole.allLists.get('L')?.nextToken).toBeUndefined();
  const again = listReducer(first, fetchPaginatedListItemsByListIdV2Complete(false, page('t9', createTestItem('c'))));
  expect([ids(again), again.allLists.get('L')?.nextToken]).toEqual([['c'], 't1']);
});

test('list headers keep the items and remove missing lists', () => {
  const state = after(
    fetchAllListItemsByListIdV2Complete(false, createTestList('L', [createTestItem('a')])),
    fetchAllListItemsByListIdV2Complete(false, createTestList('gone')),
    fetchListsV2Complete(new Map([['L', createTestList('L', [], { listName: 'Weekend' })]])),
  );
  expect([...state.allLists.keys()]).toEqual(['L']);
  expect(state.allLists.get('L')).toMatchObject({ listInfo: { listName: 'Weekend' }, listItems: [{ id: 'a' }] });
});

test.each([
  ['a read of all lists', fetched(createTestList('L'))],
  ['a read of the list', fetchAllListItemsByListIdV2Complete(false, createTestList('L'))],
  ['its first page', fetchPaginatedListItemsByListIdV2Complete(false, createTestList('L'))],
])('a list from a read of headers is known to be empty after %s', (_, read) => {
  const headers = fetchListsV2Complete(new Map([['L', createTestList('L')]]));
  expect(after(headers, headers).allLists.get('L')?.isHeaderOnly).toBe(true);
  expect(after(headers, read, headers).allLists.get('L')?.isHeaderOnly).toBeFalsy();
});

test('a new list gets its final id, categories ignore the case of a keyword, and a reset clears everything', () => {
  const temporary = createTestList('offline1').listInfo;
  const made = after(
    fetched(createTestList('offline1'), createTestList('L')),
    createListComplete(createTestList('N').listInfo, true, temporary),
  );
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
  const { listInfo } = createTestList('L');
  const moved = [override('milk', 1), override('Milk', 2)].reduce(
    (state, entry) => listReducer(state, changeCategoryComplete(listInfo, entry)),
    made,
  );
  expect(moved.allLists.get('L')?.listMetadata).toEqual([override('Milk', 2)]);
  expect(listReducer(moved, resetStore())).toBe(initialListState);
});
