/*
 * Checks what the selectors derive from the current list: category counts and rows,
 * recommendations, the list menu, the metadata limit and the message after joining a list. Each
 * test builds a page with `createTestListPage` and reads selectors from `page.state`. Where a test
 * dispatches an action, it reads `page.state` again afterwards, so that the result covers both the
 * reducer and the selector.
 */
import { expect, test } from 'vitest';
import { MetadataType } from '~/sdk/model/metadata';
import { fetchListsV2Complete, updateListItem } from '~/sdk/state/listActions';
import { type ShareListStatus, updateShareListState } from '~/state/uiState';
import { categories as serviceCategories } from '../../dev/services/lists/categories';
import { createTestItem, createTestList, createTestListPage, createTestOverride } from '../../dev/testing/listPage';
import { currentListNameSelector, listItemsMetadataOverflowSelector } from './currentList';
import { keywordRecommendationMetadataWithoutActiveItemsSelector } from './keywordRecommendations';
import {
  categoriesSelector,
  currentListCategoryStatsSelector,
  groceryCategoriesPartitionedListSelector,
} from './listMetadata';
import { listLevelBottomSheetDataSelector } from './listsSheet';
import { shareListBannerMessageSelector } from './shareListBanner';

/**
 * Fields that the metadata entries below share. No expectation depends on their values.
 */
const entry = { createTime: 0, createClientIdentity: '' };

test("counts open items by category in list order, using the customer's own categories", () => {
  const items = [
    createTestItem('Milk', { categoryId: 1 }),
    createTestItem('Rye', { categoryId: 2 }),
    createTestItem('Tofu'),
  ];
  // Category ids follow the position in this list, starting at 1. Tofu has no category of its own,
  // and the override puts it in 1, Dairy, beside Milk.
  const page = createTestListPage({
    items,
    categories: ['Dairy', 'Bakery', 'Other'],
    listMetadata: [createTestOverride('tofu', 1)],
  });
  // A function, because the state has to be read anew after the dispatch. Spreading into an array
  // makes the comparison depend on the order too.
  const counts = () => [...currentListCategoryStatsSelector(page.state)];
  expect(counts()).toEqual([
    [1, 2],
    [2, 1],
  ]);
  page.dispatch(updateListItem({ ...page.item('Milk'), completed: true }));
  // With Milk completed, the first open item is Rye, so category 2 now comes before category 1,
  // which only Tofu still holds.
  expect(counts()).toEqual([
    [2, 1],
    [1, 1],
  ]);
  // "Other" is found by its name, here in third place.
  expect(categoriesSelector(page.state).otherCategoryId).toBe(3);
});

test('splits the categories into three rows, and reports a missing category "Other"', () => {
  // Ten categories don't divide evenly by three: the first row takes the extra one, giving 4, 3
  // and 3. None is called "Other", so the id falls back to 255.
  const page = createTestListPage({ items: [], categories: [...'abcdefghij'] });
  const rows = groceryCategoriesPartitionedListSelector(page.state);
  expect(rows.map((row) => row.map(({ value }) => value).join(''))).toEqual(['abcd', 'efg', 'hij']);
  expect(categoriesSelector(page.state).otherCategoryId).toBe(255);
});

test('recommends popular items that are not on the list, until the service has recommendations', () => {
  const names = (page: ReturnType<typeof createTestListPage>) =>
    keywordRecommendationMetadataWithoutActiveItemsSelector(page.state).map(({ keyword }) => keyword);
  // An open and a completed item: only open ones suppress a proposal, so Eggs is still proposed
  // below. The capitals in MILK show that case is ignored when the service proposes "milk".
  const items = [createTestItem('MILK'), createTestItem('Eggs', { completed: true })];
  const page = createTestListPage({ items });
  const proposals = keywordRecommendationMetadataWithoutActiveItemsSelector(page.state);
  expect(proposals).toHaveLength(195);
  expect(proposals[0]).toMatchObject({ keyword: 'Eggs', type: 'static-client', category: { value: 'Dairy' } });
  const known = new Set(serviceCategories.map(({ value }) => value));
  // Comparing the filtered list with an empty one, rather than checking a flag, makes a failure
  // show the proposals whose category the service doesn't have.
  expect(proposals.filter(({ category }) => !known.has((category as { value: string }).value))).toEqual([]);

  const type = MetadataType.KEYWORD_RECOMMENDATIONS_METADATA;
  const keywordRecommendationList = [{ keyword: 'milk' }, { keyword: 'Kefir' }];
  // Once the service has sent recommendations, the built-in ones are no longer mixed in: Eggs is
  // gone, and "milk" is dropped because MILK is open.
  expect(names(createTestListPage({ items, listMetadata: [{ ...entry, type, keywordRecommendationList }] }))).toEqual([
    'Kefir',
  ]);
});

test('the list menu shows the default list first, under its fixed name', () => {
  const features = { isMainPageHeaderRefactorEnabled: false };
  const page = createTestListPage({
    items: [createTestItem('Milk'), createTestItem('Eggs', { completed: true })],
    features,
  });
  const party = createTestList({ items: [], listInfo: { listId: 'party', listName: 'Party', defaultList: false } });
  const own = createTestList({ items: [] });
  // Party is put first in the map on purpose, so that the expected order can't come from insertion
  // order alone.
  page.dispatch(fetchListsV2Complete(new Map([party, own].map((list) => [list.listInfo.listId, list]))));
  // The count of 1 is Milk, as completed items such as Eggs aren't counted.
  expect(listLevelBottomSheetDataSelector(page.state)).toMatchObject([
    { listName: 'Norra Shopping List', numberOfListItems: 1 },
    { listName: 'Party', numberOfListItems: 0 },
  ]);
  expect(currentListNameSelector(page.state)).toBe('Norra Shopping List');
});

// Covers both sides of the limit: exactly 10 entries are still accepted, 11 are not.
test.each([
  [10, false],
  [11, true],
])('reports an item with %i metadata entries as too many: %s', (length, isTooMany) => {
  const listItemMetadata = Array.from({ length }, () => ({ ...entry, type: MetadataType.DEAL_INFO_METADATA }));
  const page = createTestListPage({ items: [createTestItem('Milk', { listItemMetadata })] });
  expect(listItemsMetadataOverflowSelector(page.state)).toBe(isTooMany);
});

// The last status is one that the app doesn't know, hence the cast below. It must lead to the
// general failure message, not to an empty banner.
test.each([
  ['JOIN_LIST_SUCCESS', 'You have joined Party'],
  ['NUMBER_OF_COLLABORATORS_LIMIT_REACHED', /collaborators on the list has reached the limit/],
  ['SOMETHING_NEW', 'Unable to join the list.'],
])('shows the message for %s after joining a list', (status, text) => {
  const page = createTestListPage({ items: [] });
  expect(shareListBannerMessageSelector(page.state)).toBe('');
  page.dispatch(updateShareListState('Party', status as ShareListStatus));
  expect(shareListBannerMessageSelector(page.state)).toMatch(text);
});
