/*
 * Compares the memoized sections with a simple rebuild after long sequences of random changes. A
 * simulated customer changes the page's state and, in parallel, a plain record of the choices.
 * After each step, the test builds the expected sections from that record and the processed items.
 * It also checks object identity, since a correct result with needlessly new objects would make
 * unchanged sections render again.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import {
  FilterByDaysProvider,
  SortByAtoZProvider,
  SortByNewestToOldestProvider,
  SortByOldestToNewestProvider,
} from '~/lists/providers';
import type { Section } from '~/lists/sections';
import type { ListItem } from '~/sdk/model/lists';
import type { CategoryOverrideMetadata } from '~/sdk/model/metadata';
import { currentListItemsSelector } from '~/sdk/state/list';
import {
  addItem,
  changeCategoryComplete,
  deleteItem,
  fetchAllListItemsByListIdV2Complete,
  updateListItem,
} from '~/sdk/state/listActions';
import { ActionType } from '~/state/actionTypes';
import { createRandom, type Random } from '../../dev/simulation/random';
import {
  createTestItem,
  createTestList,
  createTestListPage,
  createTestOverride,
  LIST_ID,
} from '../../dev/testing/listPage';
import { buildReferenceSections, type SectionOptions } from '../../dev/testing/referenceSections';
import { currentListItemsWithProcessedMetadataByPersonInfoV2Selector } from './items';
import { organizedListSelector } from './sections';

const HOUR = 3_600_000;

// Even 80 steps that each set the clock back 20 hours would leave it at 800 of its 2,400 hours, so
// times stay positive.
beforeEach(() => void vi.useFakeTimers({ now: 100 * 24 * HOUR }));

// Each seed drives its own sequence of 80 changes, and its number in the test name tells which
// sequence to repeat.
test.each(Array.from({ length: 40 }, (_, seed) => seed))(
  'random changes give the same sections as a rebuild, and keep unchanged ones as objects (seed %i)',
  (seed) => {
    // The customer and its page are new for each seed, so no state carries over between runs.
    const customer = aCustomer(createRandom(seed));
    let before: readonly Section[] = [];
    for (let step = 0; step < 80; step++) {
      customer.changeSomething();
      const { state } = customer.page;
      const sections = organizedListSelector(state);
      const items = currentListItemsWithProcessedMetadataByPersonInfoV2Selector(state);
      // An empty list has no sections at all, not even empty ones. The fake clock stands still
      // between the two calculations, so both sides filter by the same time.
      expect(sections).toEqual(items.length === 0 ? [] : buildReferenceSections(items, customer.choices, Date.now()));
      // A second call with the same state must return the cached array, not an equal copy.
      expect(organizedListSelector(state)).toBe(sections);
      // If the previous step had a section with the same title and items, this one must be the
      // same object. Otherwise `?? section` compares it with itself, which passes.
      for (const section of sections)
        expect(before.find((previous) => isSame(previous, section)) ?? section).toBe(section);
      before = sections;
    }
  },
);

/**
 * Items are compared by identity, so a section with a replaced item counts as changed even if the
 * item looks the same.
 */
const isSame = (one: Section, other: Section) =>
  one.title === other.title &&
  one.data.length === other.data.length &&
  one.data.every((item, index) => item === other.data[index]);

/** Randomly changes a short list and the choices for showing it. Equal names and times are frequent. */
function aCustomer(random: Random) {
  const categories = ['Produce', 'Dairy', 'Bakery'];
  // Reads the clock at each call, so items made after a clock change get times relative to the new
  // one.
  const someTime = () => Date.now() - random.below(12) * 12 * HOUR;
  let count = 0;
  // The counter keeps ids unique although names repeat. Category ids can also lie outside the
  // three categories, which covers items without a known one.
  const newItem = () =>
    createTestItem(random.pick(['Milk', 'bread', 'Eggs', 'Éclair', 'apple 10', 'apple 9']) ?? '', {
      id: `item-${count++}`,
      categoryId: random.below(5),
      categoryValue: random.chance(0.1) ? 'Pets' : '',
      completed: random.chance(0.3),
      createdDateTime: someTime(),
      updatedDateTime: someTime(),
    });
  const page = createTestListPage({
    items: Array.from({ length: random.below(70) }, newItem),
    categories,
    features: { isShoppingListDragDropEnabled: true },
  });

  // `choices` is changed in place, so the test reads the current ones from the same object after
  // each step.
  const customer = { page, choices: { sorting: 'NEWEST_TO_OLDEST', categories } as SectionOptions, changeSomething };

  const fetch = (items: readonly ListItem[]) =>
    page.dispatch(
      fetchAllListItemsByListIdV2Complete(true, createTestList({ items, categories, listMetadata: overrides })),
    );
  // A response replaces the list's metadata, so `fetch` must send the overrides made so far.
  // Otherwise they would vanish from the state.
  const overrides: CategoryOverrideMetadata[] = [];

  // Updates the expected choices and the state together; changing only one would make the
  // comparison fail. The fields go both beside and inside `payload`, because the actions carry
  // them in different places.
  function choose(choices: Partial<SectionOptions>, type: string, payload: object = {}) {
    Object.assign(customer.choices, choices);
    page.dispatch({ type, ...payload, payload: { profileId: 'default', listId: LIST_ID, ...payload } });
  }
  const { ORGANIZATION_FEATURE_CHANGE: CHANGE, ...Type } = ActionType;

  function changeSomething() {
    const items = currentListItemsSelector(page.state);
    // If the list is empty, updates and deletions are tried with an item that it doesn't contain.
    const item = random.pick(items) ?? newItem();
    const update = (change: Partial<ListItem>) => page.dispatch(updateListItem({ ...item, ...change }));
    const { days, categories: shown } = customer.choices;
    // Picks one of the functions and runs only that one, so each step makes a single kind of
    // change.
    random.pick([
      () => update({ completed: !item.completed, updatedDateTime: Date.now() }),
      () => update({ value: 'Butter', updatedDateTime: someTime() }),
      () => page.dispatch(addItem(newItem())),
      () => page.dispatch(deleteItem(item)),
      () => fetch(items.map((one) => (random.chance(0.05) ? { ...one, note: 'New' } : { ...one }))),
      () => fetch([...items.slice(5), newItem(), ...items.slice(0, 5)]),
      () => vi.setSystemTime(Date.now() + random.between(-20, 30) * HOUR),
      () => choose({ sorting: 'A_TO_Z' }, CHANGE, { provider: SortByAtoZProvider }),
      () => choose({ sorting: 'OLDEST_TO_NEWEST' }, CHANGE, { provider: SortByOldestToNewestProvider }),
      () => choose({ sorting: 'NEWEST_TO_OLDEST' }, CHANGE, { provider: SortByNewestToOldestProvider }),
      () => {
        // Leaves out about 40% of the items, so that the order also has to place items that were
        // never dragged.
        const customSortOrder = items.filter(() => random.chance(0.6)).map(({ id }) => id);
        // An empty order counts as no drag, so newest first is expected.
        const sorting = customSortOrder.length > 0 ? 'CUSTOM_ORDER' : 'NEWEST_TO_OLDEST';
        choose({ sorting, customSortOrder }, Type.ORGANIZATION_FEATURE_SORTING_CUSTOM_ORDER, { customSortOrder });
      },
      () => {
        // The same action switches the filter on and off: sending the option that is already
        // active removes it.
        const option = days ?? 'FILTER_OPTION_THREE_DAY';
        const provider = { provider: FilterByDaysProvider, additionalPayload: option };
        choose({ days: days ? undefined : option }, CHANGE, provider);
      },
      () => choose({ categories: shown ? undefined : categories }, Type.TOGGLE_CATEGORY_VIEW),
      () => {
        const menuSorting = random.pick([undefined, 'A_TO_Z', 'Z_TO_A', 'OLDEST_TO_NEWEST'] as const);
        choose({ menuSorting }, Type.USER_SELECTED_SORT_PREFERENCE, { sortPreferenceId: menuSorting ?? '' });
      },
      () => {
        // The new category can be one that the list doesn't have. The override is recorded before
        // the dispatch, for use in later responses.
        const override = createTestOverride(item.value, random.below(5));
        overrides.push(override);
        page.dispatch(changeCategoryComplete(createTestList({ items }).listInfo, override));
      },
    ])?.();
  }
  return customer;
}
