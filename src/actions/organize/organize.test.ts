import { expect, test } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onFetchItemsByListIdV2 } from '~/actions/fetch/fetchListItems';
import { onAddItemKeyword } from '~/actions/items/addItems';
import { onCompleteOrRestore, onDeleteListItem } from '~/actions/items/changeItems';
import { onFetchAllListsInfo } from '~/actions/lists/listsInfo';
import { onSwitchList } from '~/actions/lists/switchList';
import { isCategoryOverrideMetadata, isKeywordRecommendationsMetadata } from '~/sdk/model/metadata';
import { fetchListItemsByListIdComplete } from '~/sdk/state/listActions';
import { currentListMetadataSelector } from '~/selectors/listMetadata';
import { currentSortedListItemIds } from '~/selectors/listPage';
import { text } from '../../../dev/services/http';
import { addItem } from '../../../dev/services/lists/items';
import { storeList } from '../../../dev/services/lists/lists';
import { ann } from '../../../dev/services/people';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { onChangeItemCategory } from './changeCategory';
import { type DragSection, moveBeside, onCustomSortOrderChange } from './dropItem';
import { onSelectSortPreference } from './sorting';

const flags = { isShoppingListDragDropEnabled: true };

test.each([
  ['down, after its neighbor', 'a', 'c', 1, 'b c a d'],
  ['down, before its neighbor', 'a', 'c', 0, 'b a c d'],
  ['up, before its neighbor', 'd', 'b', 0, 'a d b c'],
  ['up, after its neighbor', 'd', 'b', 1, 'a b d c'],
  ['to the end', 'a', 'd', 1, 'b c d a'],
  ['that was deleted during the drag: no change', 'x', 'b', 0, 'a b c d'],
  ['next to one that was deleted during the drag: no change', 'a', 'x', 0, 'a b c d'],
  ['without a neighbor: no change', 'a', undefined, 0, 'a b c d'],
] as const)('drops an item %s', (_, id, neighbor, position, expected) => {
  expect(moveBeside(['a', 'b', 'c', 'd'], id, neighbor, position).join(' ')).toBe(expected);
});

const namesInOrder = (app: TestApp) =>
  currentSortedListItemIds(app.state()).map((id) => app.list().listItems.find((item) => item.id === id)?.value);

/** Drops the item after its neighbor, in the same section. */
function drag(app: TestApp, name: string, neighbor: string, target: Partial<DragSection> = {}) {
  const section = { data: [app.item(neighbor), app.item(name)], ...target };
  return onCustomSortOrderChange({
    data: [{ title: 'DAIRY', data: [] }, section],
    newItem: { sectionIndex: 1, itemIndex: 1, itemData: app.item(name) },
    oldItem: { sectionIndex: target.title === undefined ? 1 : 0 },
    relativeItemInfo: { relativeReference: -1, relativePosition: 1 },
  });
}

test('a drag selects the custom order; completing and deleting items keep the selected sorting', async () => {
  const app = await createTestApp({ flags, items: ['Milk', 'Eggs', 'Flour'] });
  expect(namesInOrder(app)).toEqual(['Milk', 'Eggs', 'Flour']);
  await app.do(drag(app, 'Milk', 'Flour'));
  expect(namesInOrder(app)).toEqual(['Eggs', 'Flour', 'Milk']);
  expect(app.sent('logevents')).toMatchObject([{ eventName: 'Drag_and_drop_sorting_success_success' }]);

  app.store.dispatch({
    type: 'ORGANIZATION_FEATURE_CHANGE',
    payload: { provider: { feature: 'sorting', type: 'A_TO_Z' }, profileId: 'default' },
  });
  await app.do(onCompleteOrRestore(app.item('Eggs'), 0));
  await app.do(onDeleteListItem(app.item('Milk')));
  const { sorting } = app.state().preference.orgPreferences;
  expect(sorting.default).toBe('A_TO_Z');
  expect(Object.values(sorting.customSortOrdersMap ?? {})).toEqual([[app.item('Flour').id]]);
});

test('drags items in a list that has no custom order yet', async () => {
  const app = await createTestApp({ flags, items: ['Milk', 'Eggs'] });
  await app.do(drag(app, 'Eggs', 'Milk'));
  const at = { world: app.world, now: app.time.now, newId: () => 'picnic' };
  const picnic = storeList(at, { listId: 'picnic', listName: 'Picnic', customerId: ann.customerId, isDefault: false });
  for (const name of ['Cups', 'Plates'])
    addItem({ now: app.time.now, newId: () => name }, picnic, { name, itemType: 'KEYWORD' });
  await app.do(onFetchAllItems('Get_list_items'));
  await app.do(onSwitchList('picnic'));
  expect(namesInOrder(app)).toEqual(['Cups', 'Plates']);
  await app.do(drag(app, 'Cups', 'Plates'));
  expect(namesInOrder(app)).toEqual(['Plates', 'Cups']);
});

test.each([
  ['after the drop', 0],
  ['during the drag', 5_000],
])('a new item stays where it was dragged if the service confirms it %s', async (_, dragTime) => {
  const app = await createTestApp({ flags, items: ['Milk', 'Flour'] });
  app.setConditions('addlistitem', { responseDelayMs: 3_000 });
  const adding = app.store.dispatch(onAddItemKeyword('Eggs', app.list().listInfo.listId));
  await app.time.pass(100);
  expect(namesInOrder(app)).toEqual(['Eggs', 'Milk', 'Flour']);
  const drop = drag(app, 'Eggs', 'Milk');
  await app.time.pass(dragTime);
  await app.do(drop);
  await app.time.pass(5_000);
  await adding;
  expect(namesInOrder(app)).toEqual(['Milk', 'Eggs', 'Flour']);
  await app.do(onDeleteListItem(app.item('Flour')));
  expect(namesInOrder(app)).toEqual(['Milk', 'Eggs']);
});

test('moves an item dragged to another section to its category; a drop outside of sections fails', async () => {
  const app = await createTestApp({ flags, items: ['Milk', 'Soap'] });
  await app.do(drag(app, 'Milk', 'Soap', { title: 'HOUSEHOLD', categoryId: 12 }));
  expect(app.writes()).toEqual(['PUT updatelistmetadata']);
  expect(app.sent('updatelistmetadata')).toMatchObject([{ listMetadata: [{ keyword: 'Milk', categoryId: 12 }] }]);
  app.clearRequests();
  const nowhere = {
    data: [],
    newItem: { sectionIndex: 3, itemIndex: 0, itemData: app.item('Milk') },
    oldItem: { sectionIndex: 0 },
  };
  await app.do(
    onCustomSortOrderChange({ ...nowhere, relativeItemInfo: { relativeReference: 0, relativePosition: 0 } }),
  );
  expect(app.sent('logevents')).toMatchObject([{ eventName: 'Drag_and_drop_sorting_failure_failure' }]);
});

test('stores one category for each name, ignoring case', async () => {
  const app = await createTestApp({ items: ['Milk', 'MILK', 'Soap'] });
  const overrides = () =>
    currentListMetadataSelector(app.state()).flatMap((entry) =>
      'keyword' in entry ? [`${entry.keyword} ${entry.categoryId}`] : [],
    );
  await app.do(onChangeItemCategory(app.item('Soap'), 3));
  await app.do(onChangeItemCategory(app.item('Milk'), 5));
  await app.do(onChangeItemCategory(app.item('MILK'), 7));
  expect(overrides()).toEqual(['soap 3', 'milk 7']);
  expect(app.sent('logevents').at(-1)).toMatchObject({ eventName: 'Change_item_category_success' });

  app.setConditions('updatelistmetadata', { rejection: text('UnknownFailure', 500) });
  await app.do(onChangeItemCategory(app.item('Soap'), 5));
  expect(overrides()).toEqual(['soap 3', 'milk 7']);
  expect(app.banners).toEqual([]);
});

test('reads with the v2 API keep the list metadata that they do not request', async () => {
  const app = await createTestApp({ flags: { isListSdkV2Enabled: true }, items: ['Milk'] });
  const storedList = app.world.lists[app.list().listInfo.listId] ?? expect.fail();
  storedList.proposals = { popular: ['Kefir'] };
  const keywords = () =>
    currentListMetadataSelector(app.state()).flatMap((entry) => {
      if (isCategoryOverrideMetadata(entry)) return `${entry.keyword} ${entry.categoryId}`;
      return isKeywordRecommendationsMetadata(entry)
        ? entry.keywordRecommendationList.map(({ keyword }) => keyword)
        : [];
    });
  await app.do(onFetchItemsByListIdV2('Get_list_items'));
  await app.do(onChangeItemCategory(app.item('Milk'), 5));
  await app.do(onFetchItemsByListIdV2('Get_list_items'));
  expect(keywords().sort()).toEqual(['Kefir', 'milk 5']);
  await app.do(onFetchAllListsInfo('Get_lists'));
  expect(keywords().sort()).toEqual(['Kefir', 'milk 5']);

  storedList.categoryOverrides = [];
  await app.do(onFetchAllListsInfo('Get_lists'));
  expect(keywords()).toEqual(['Kefir']);
});

test('reports a list without the category "Other", and changes nothing', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  app.store.dispatch(fetchListItemsByListIdComplete({ ...app.list(), listMetadata: [] }, true, false));
  await app.do(onChangeItemCategory(app.item('Milk'), 5));
  expect(app.sent('logdebugdata')).toHaveLength(1);
  expect(app.writes()).toEqual([]);
});

test('records choices in the older sort menu under their own event names', async () => {
  const app = await createTestApp();
  for (const id of ['Z_TO_A', 'IN_STORE', 'something else']) await app.do(onSelectSortPreference(id));
  expect(app.state().preference.sortPreferenceId).toBe('something else');
  expect(app.sent('logevents')).toMatchObject([
    { eventName: 'Click_sort_list_Z_to_A' },
    { eventName: 'Click_sort_list_in_store' },
  ]);
});
