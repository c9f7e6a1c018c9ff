/*
 * Checks which sections and items the list page shows, and in which order, by building a page
 * state, dispatching actions and reading the selectors. Most expectations use `shown()`, which
 * gives each section as its title followed by the names of its items. The clock is fake and starts
 * at the same moment for each test, so ages and limits are exact. Other checks compare objects by
 * identity, because unchanged sections must survive updates as the same objects.
 */
import type { UnknownAction } from 'redux';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { GUEST_PROFILE } from '~/lists/organization';
import {
  FilterByDaysProvider,
  FilterByProfilesProvider,
  GroupByNoneProvider,
  type OrgProvider,
  SortByAtoZProvider,
  SortByInStoreProvider,
  SortByNewestToOldestProvider,
  SortByOldestToNewestProvider,
} from '~/lists/providers';
import type { ListItem } from '~/sdk/model/lists';
import { MetadataType } from '~/sdk/model/metadata';
import type { IStore } from '~/sdk/model/stores';
import { addItem, fetchAllListItemsByListIdV2Complete, resetStore, updateListItem } from '~/sdk/state/listActions';
import { deviceGoesOffline } from '~/sdk/state/network';
import { ActionType } from '~/state/actionTypes';
import { setStoreForInStoreViewSuccess } from '~/state/stores/storeChoice';
import { addTab, setActiveTab } from '~/state/tabs';
import {
  createTestItem,
  createTestList,
  createTestListPage,
  createTestOverride,
  LIST_ID,
} from '../../dev/testing/listPage';
import { sectionListActiveListDataLengthSelector } from './items';
import {
  currentSortedListItemIds,
  firstShownListItemIdSelector,
  listDataSelector,
  organizedListLengthSelector,
} from './listPage';

const HOUR = 3_600_000;
/**
 * All ages below count back from this fixed moment, 1,000 hours after time zero.
 */
const now = 1000 * HOUR;

beforeEach(() => void vi.useFakeTimers({ now }));

/**
 * The extra payload carries what a filter needs, such as a number of days or a person. Sorting and
 * grouping leave it out.
 */
const choose = (provider: OrgProvider, additionalPayload?: unknown) => ({
  type: ActionType.ORGANIZATION_FEATURE_CHANGE,
  payload: { provider, profileId: 'default', additionalPayload },
});
/**
 * Takes item ids. Test items without an explicit id have their name as id, so names can be passed.
 */
const drag = (...customSortOrder: readonly string[]) => ({
  type: ActionType.ORGANIZATION_FEATURE_SORTING_CUSTOM_ORDER,
  payload: { listId: LIST_ID, profileId: 'default', customSortOrder },
});

describe('sections by category', () => {
  const categories = ['Produce', 'Other', 'Dairy'];
  // Category ids follow the positions in `categories`, starting at 1, so 3 is Dairy. Empty
  // categories are shown as well. `OTHER` can occur twice: first as a real category in
  // alphabetical order, which stays empty, then as the section for items without a category.
  test.each<[string, ListItem[], (string | undefined)[][]]>([
    [
      'shows categories alphabetically, then items without one, then completed items',
      [
        createTestItem('Milk', { categoryId: 3 }),
        createTestItem('Soap'),
        createTestItem('Pear', { categoryId: 1, completed: true }),
      ],
      [['DAIRY', 'Milk'], ['OTHER'], ['PRODUCE'], ['OTHER', 'Soap'], ['COMPLETED', 'Pear']],
    ],
    [
      'shows items of the category "Other" with those without a category',
      [createTestItem('Soap', { categoryId: 2 })],
      [['DAIRY'], ['OTHER'], ['PRODUCE'], ['OTHER', 'Soap']],
    ],
    [
      "the customer's category for a name takes precedence, in any case",
      [createTestItem('TOFU', { categoryId: 1, categoryValue: 'Produce', newItemCategoryValue: 'Produce' })],
      [['DAIRY', 'TOFU'], ['OTHER'], ['PRODUCE'], ['OTHER']],
    ],
    [
      "shows an item under OTHER if the customer's category is unknown to the list",
      [createTestItem('Cake', { categoryValue: 'Dairy' })],
      [['DAIRY'], ['OTHER'], ['PRODUCE'], ['OTHER', 'Cake']],
    ],
    [
      'a new item keeps its provisional category until the service responds',
      [createTestItem('Kefir', { newItemCategoryValue: 'Dairy' })],
      [['DAIRY', 'Kefir'], ['OTHER'], ['PRODUCE'], ['OTHER']],
    ],
    [
      'adds categories that only the items have, even if they differ only in case',
      [createTestItem('Brie', { categoryValue: 'dairy' }), createTestItem('Bone', { categoryValue: 'Pets' })],
      [['DAIRY'], ['DAIRY', 'Brie'], ['OTHER'], ['PETS', 'Bone'], ['PRODUCE'], ['OTHER']],
    ],
  ])('%s', (_, items, sections) => {
    // Both overrides apply to each case. "tofu" goes to category 3, Dairy, and wins over the
    // Produce values of the item. Category 77 doesn't exist in the list, so "Cake" ends up under
    // `OTHER` despite its own value.
    const listMetadata = [createTestOverride('tofu', 3), createTestOverride('cake', 77)];
    expect(createTestListPage({ items, categories, listMetadata }).shown()).toEqual(sections);
  });
});

describe('equal times', () => {
  // The update times are equal, so only the rule for ties decides the order.
  const items = [createTestItem('A', { updatedDateTime: 5 }), createTestItem('B', { updatedDateTime: 5 })];

  test('newest first reverses the list order, also after another order was chosen', () => {
    // Categories need the default locale. With this one, open items share a single section without
    // a title.
    const page = createTestListPage({ items, locale: 'de_DE' });
    // This choice from the older menu must not affect the order here: newest first still gives B,
    // A.
    page.dispatch({ type: ActionType.USER_SELECTED_SORT_PREFERENCE, sortPreferenceId: 'OLDEST_TO_NEWEST' });
    const order = () => page.shown()[0];
    expect(order()).toEqual(['', 'B', 'A']);
    // The second round starts from the state that the first one left, so a reversal that built on
    // an earlier result would show.
    for (const provider of [SortByOldestToNewestProvider, SortByAtoZProvider]) {
      page.dispatch(choose(provider));
      expect(order()).toEqual(['', 'A', 'B']);
      // Choosing the same filter again removes it, so the first round adds the guest filter and
      // the second takes it away. The items belong to no person and stay visible in both.
      page.dispatch(choose(FilterByProfilesProvider, GUEST_PROFILE));
      page.dispatch(choose(SortByNewestToOldestProvider));
      expect(order()).toEqual(['', 'B', 'A']);
    }
  });
});

describe('the filter by days', () => {
  // Counts from the fixed start, not from the clock, which the test moves.
  const ago = (hours: number) => ({ updatedDateTime: now - hours * HOUR });

  test('hides an item once it is too old, and shows it again if the clock is set back', () => {
    // The ages are 1, 30 and 1,000 hours, so only the first is within the last day.
    const items = [
      createTestItem('Fresh', ago(1)),
      createTestItem('Yesterday', ago(30)),
      createTestItem('Ages', { updatedDateTime: 0 }),
    ];
    const page = createTestListPage({ items, locale: 'de_DE' });
    page.dispatch(choose(FilterByDaysProvider, 'FILTER_OPTION_LAST_DAY'));
    expect(page.shown()[0]).toEqual(['', 'Fresh']);

    // At 23 hours this item is still within the limit, but it is the next one to expire.
    page.dispatch(addItem(createTestItem('Late', ago(23))));
    page.dispatch(addItem(createTestItem('Gone', ago(24.1))));
    expect(page.shown()[0]).toEqual(['', 'Fresh', 'Late']);
    // Sets the clock relative to the start, not to its previous position, so the calls don't add
    // up.
    const at = (hours: number) => {
      vi.setSystemTime(now + hours * HOUR);
      return page.shown()[0];
    };
    // "Late" is now 23.99 hours old and stays. One hundredth of an hour later it is exactly 24
    // hours old and disappears, so the limit itself is already too old.
    expect(at(0.99)).toEqual(['', 'Fresh', 'Late']);
    expect(at(1)).toEqual(['', 'Fresh']);
    // No item changes here, only the clock. A result cached for the later time would wrongly keep
    // "Late" hidden.
    expect(at(0)).toEqual(['', 'Fresh', 'Late']);
    // At 24.01 hours the item is still hidden, but closer to the limit than before. Setting the
    // clock back 0.02 hours makes it 23.99 hours old, so the update must also change when it
    // reappears.
    page.dispatch(updateListItem({ ...page.item('Gone'), ...ago(24.01) }));
    expect(at(0)).toEqual(['', 'Fresh', 'Late']);
    expect(at(-0.02)).toEqual(['', 'Fresh', 'Late', 'Gone']);
    // Counts the open items that pass the filter; "Yesterday" and "Ages" are left out.
    expect(organizedListLengthSelector(page.state)).toBe(3);
  });
});

describe('the custom order', () => {
  // The index is the time, so newest first gives D, C, B, A, which differs from both the list
  // order and the dragged order.
  const items = ['A', 'B', 'C', 'D'].map((name, time) =>
    createTestItem(name, { createdDateTime: time, updatedDateTime: time }),
  );
  const aDraggedPage = () => {
    const page = createTestListPage({ items, locale: 'de_DE', features: { isShoppingListDragDropEnabled: true } });
    // "C" is left out on purpose, to have an item without a dragged position.
    page.dispatch(drag('B', 'D', 'A'));
    return page;
  };

  test('shows items that were never dragged first, and is replaced by newest first while offline', () => {
    const page = aDraggedPage();
    expect(page.shown()).toEqual([['', 'C', 'B', 'D', 'A'], ['COMPLETED']]);
    // Going offline makes dragging unavailable, and with it the custom order, although the order
    // stays stored.
    page.dispatch(deviceGoesOffline(now));
    expect(page.shown()).toEqual([['', 'D', 'C', 'B', 'A'], ['COMPLETED']]);
  });

  test('belongs to one list: others still start with newest first', () => {
    const page = aDraggedPage();
    // The other list has the same item ids, so an order stored by item alone would wrongly apply
    // to it.
    const other = createTestList({
      items: items.map((item) => ({ ...item, mergedListId: 'other' })),
      listInfo: { listId: 'other' },
    });
    page.dispatch(fetchAllListItemsByListIdV2Complete(true, other));
    expect(currentSortedListItemIds(page.state)).toEqual(['D', 'C', 'B', 'A']);
  });

  test('gives each section the category for items dropped there', () => {
    // "Kefir" has only the name of a category and "Soap" has none, so the ids expected below come
    // from the section an item is shown in, not from the item's own id.
    const page = createTestListPage({
      items: [
        createTestItem('Kefir', { newItemCategoryValue: 'Dairy' }),
        createTestItem('Soap'),
        createTestItem('Pear', { completed: true }),
      ],
      categories: ['Dairy', 'Other'],
      features: { isShoppingListDragDropEnabled: true },
    });
    // The category comes from the first item of a section. The empty `OTHER` has no item and
    // therefore no category, while the last one gets 2, the id of the category "Other". Completed
    // items get no category, as they can't be dragged.
    expect(listDataSelector(page.state)).toMatchObject([
      { title: 'DAIRY', categoryId: 1 },
      { title: 'OTHER', data: [] },
      { title: 'OTHER', categoryId: 2 },
      { title: 'COMPLETED', dragDropDisabled: true },
    ]);
  });
});

describe('with grouping in the organization sheet', () => {
  // With this feature, grouping comes from the choices in the organization sheet.
  const features = { isOrgFeatureGroupingEnabledSelector: true };
  const open = createTestItem('Milk', { categoryId: 1 });
  const done = createTestItem('Pear', { completed: true });
  // Both actions use the same provider and differ only in the person, so the two filters can be
  // active together.
  const byGuest = choose(FilterByProfilesProvider, GUEST_PROFILE);
  const byAnn = choose(FilterByProfilesProvider, { personId: 'ann', personName: 'Ann' });

  // The third column lists the actions in order. In the case with three of them, the second
  // `byAnn` cancels the first, so only the guest filter is left, and it shows "Milk" because the
  // item has no person. With `byAnn` alone, the open and the completed item are both hidden.
  test.each<[string, ListItem[], object[], string[][]]>([
    ['groups by category', [open, done], [], [['DAIRY', 'Milk'], ['OTHER'], ['COMPLETED', 'Pear']]],
    ['keeps the categories if all items are completed', [done], [], [['DAIRY'], ['OTHER'], ['COMPLETED', 'Pear']]],
    ['an empty list has no categories', [], [], [[''], ['COMPLETED']]],
    ['filters apply to completed items, too', [open, done], [byAnn], [[''], ['COMPLETED']]],
    ['choosing a filter again removes it', [open], [byAnn, byGuest, byAnn], [['DAIRY', 'Milk'], ['OTHER']]],
    [
      'without grouping, open items are in one section',
      [open, done],
      [choose(GroupByNoneProvider)],
      [
        ['', 'Milk'],
        ['COMPLETED', 'Pear'],
      ],
    ],
  ])('%s', (_, items, choices, sections) => {
    const page = createTestListPage({ items, categories: ['Dairy'], features });
    for (const choice of choices) page.dispatch(choice as UnknownAction);
    expect(page.shown()).toEqual(sections);
  });
});

describe('in the store', () => {
  // Builds the product data that gives an item its place in the store.
  const at = (aisle: string, brandId = 'brand') => ({
    type: MetadataType.PRODUCT_RECOMMENDATIONS_METADATA,
    createTime: 0,
    createClientIdentity: '',
    brandId,
    productRecommendationList: [{ inStoreLocationList: [{ customerFriendlyString: aisle }] }],
  });
  // The list order differs from the expected one. "AISLE 10" would come before "AISLE 9" if
  // compared as text, so "Rice" before "Tea" proves that numbers count. "Rolls" has a counter
  // without a number, and "Nowhere" has no place and goes last.
  const items = [
    createTestItem('Nowhere'),
    createTestItem('Tea', { listItemMetadata: [at('AISLE 10')] }),
    createTestItem('Rice', { listItemMetadata: [at('AISLE 9')] }),
    createTestItem('Rolls', { listItemMetadata: [at('Bakery')] }),
  ];
  const view = { isStoreSelectorEnabledSelector: true, isIntegratedListStoreSelectorInStoreEnabledSelector: true };
  const shop = setStoreForInStoreViewSuccess({ id: 'store' } as IStore, now);

  test('sorts counters first, then aisles by number', () => {
    const page = createTestListPage({ items, categories: ['Dairy'], features: view });
    page.dispatch(shop);
    // The store view ignores the category "Dairy" and puts all open items in one section.
    expect(page.shown()).toEqual([['', 'Rolls', 'Rice', 'Tea', 'Nowhere'], ['COMPLETED']]);
  });

  test('sorting by aisle replaces categories if the customer chooses it', () => {
    const features = { ...view, isInStoreSortingEnabled: true, isOrgFeatureGroupingEnabledSelector: true };
    const page = createTestListPage({ items, categories: ['Dairy'], features });
    page.dispatch(shop);
    page.dispatch(addTab({ type: 'LIST_TAB' }));
    // The tab id is the same brand that the items carry in their aisle data.
    page.dispatch(addTab({ type: 'SHOPPING_TAB', initialProps: { tabId: 'brand' } }));
    page.dispatch(setActiveTab(1));
    // Selecting a store is not enough here: until the customer chooses the aisle order, the list
    // stays grouped.
    expect(page.shown()[0]).toEqual(['DAIRY']);
    // This choice disables grouping by category, so the title disappears along with the new order.
    page.dispatch(choose(SortByInStoreProvider));
    expect(page.shown()).toEqual([['', 'Rolls', 'Rice', 'Tea', 'Nowhere'], ['COMPLETED']]);
  });
});

describe('unchanged data stays the same object', () => {
  // A function, so that each call builds new objects. With shared ones, the identity checks would
  // pass even if the state simply took over the response.
  const listItems = () =>
    ['Milk', 'Eggs', 'Pear'].map((name, index) => createTestItem(name, { categoryId: index < 2 ? 1 : 2 }));
  const categories = ['Dairy', 'Produce'];

  test('an unchanged response keeps all sections, and a changed item replaces only its own section', () => {
    const page = createTestListPage({ items: listItems(), categories });
    const before = listDataSelector(page.state);
    page.dispatch(fetchAllListItemsByListIdV2Complete(true, createTestList({ items: listItems(), categories })));
    // Even the outer array must be the same, not only the sections in it.
    expect(listDataSelector(page.state)).toBe(before);

    page.dispatch(updateListItem({ ...page.item('Milk'), note: '2%' }));
    const after = listDataSelector(page.state);
    // The sections are Dairy, Produce and `OTHER`. "Milk" is in the first, so only that one is
    // replaced.
    expect(after.map((section, index) => section === before[index])).toEqual([false, true, true]);
    const eggs = ({ value }: ListItem) => value === 'Eggs';
    // Within the replaced section, the item that didn't change must still be the same object.
    expect(after[0]?.data.find(eggs)).toBe(before[0]?.data.find(eggs));
  });

  test('does not modify the stored items', () => {
    // Fields that both metadata entries of the person share.
    const person = { createTime: 0, createClientIdentity: '', identifier: 'ann', personIdentifier: 'ann' };
    const item = createTestItem('Milk', {
      categoryId: 1,
      listItemMetadata: [
        { ...person, type: MetadataType.ITEM_PERSON_METADATA },
        { ...person, type: MetadataType.ITEM_PERSON_INFO_V2_METADATA, formattedName: 'Ann' },
      ],
    });
    // The copy is taken before the page sees the item. `Object.freeze` protects only the top
    // level, so this comparison is needed to notice changes to the nested metadata.
    const stored = structuredClone(item);
    const page = createTestListPage({ items: Object.freeze([Object.freeze(item)]) as ListItem[], categories });
    const [shown] = listDataSelector(page.state)[0]?.data ?? [];
    // The shown item has a category name and person fields that the stored one lacks, so they must
    // be added to a copy.
    expect(shown).toMatchObject({ categoryValue: 'Dairy', formattedName: 'Ann', personIdentifier: 'ann' });
    expect(page.item('Milk')).toEqual(stored);
  });
});

// The columns are the items, the id of the first shown item and the number of open ones. "Milk"
// comes first although "Soap" precedes it in the list, because Dairy is shown before the items
// without a category. A completed item can be the first one shown, but isn't counted.
test.each<[string, ListItem[], string, number]>([
  ['an empty list', [], '', 0],
  ['a list with open items', [createTestItem('Soap'), createTestItem('Milk', { categoryId: 1 })], 'Milk', 2],
  ['a completed list', [createTestItem('Soap', { completed: true })], 'Soap', 0],
])('finds the first item and the number of open items of %s', (_, items, first, length) => {
  const page = createTestListPage({ items, categories: ['Dairy'] });
  expect(firstShownListItemIdSelector(page.state)).toBe(first);
  expect(sectionListActiveListDataLengthSelector(page.state)).toBe(length);
  page.dispatch(resetStore());
  // After a reset, -1 tells a list that isn't loaded from an empty one, which gives 0.
  expect(sectionListActiveListDataLengthSelector(page.state)).toBe(-1);
});
