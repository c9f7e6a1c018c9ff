/**
 * Builds the sections of the list page in the simplest way: filters, sorts and groups all items each time. A test
 * compares the fast implementation with it.
 */
import type { DisplayItem } from '~/lists/displayItem';
import { DAYS, type DayOption, type Sorting } from '~/lists/organization';
import type { Section } from '~/lists/sections';

type Items = readonly DisplayItem[];

export type SectionOptions = {
  /** Chosen in the older menus. */
  menuSorting?: 'A_TO_Z' | 'Z_TO_A' | 'OLDEST_TO_NEWEST' | undefined;
  categories?: readonly string[] | undefined;
  /** Chosen in the organization sheet. */
  sorting: Exclude<Sorting, 'Z_TO_A' | 'IN_STORE'>;
  customSortOrder?: readonly string[];
  days?: DayOption | undefined;
  personId?: string | undefined;
};

export function buildReferenceSections(items: Items, choices: SectionOptions, now: number): readonly Section[] {
  const byMenu = (isCompleted: boolean, newestBy: 'createdDateTime' | 'updatedDateTime') =>
    sortByMenu(
      items.filter(({ completed }) => completed === isCompleted),
      choices,
      newestBy,
    );
  const open = sort(filter(byMenu(false, 'createdDateTime'), choices, now), choices);
  const completed = { title: 'COMPLETED', data: byMenu(true, 'updatedDateTime') };
  if (!choices.categories) return [{ data: open }, completed];

  const hasCategory = ({ categoryValue }: DisplayItem) => !['', 'OTHER'].includes(categoryValue.toUpperCase());
  const categorized = open.filter(hasCategory);
  const names = new Set([...choices.categories, ...categorized.map(({ categoryValue }) => categoryValue)]);
  return [
    ...[...names]
      .map((name) => ({
        title: name.toUpperCase(),
        data: categorized.filter(({ categoryValue }) => categoryValue === name),
      }))
      .sort((one, other) => one.title.localeCompare(other.title, 'en-US')),
    { title: 'OTHER', data: open.filter((item) => !hasCategory(item)) },
    ...(completed.data.length > 0 ? [completed] : []),
  ];
}

function sortByMenu(
  items: Items,
  { menuSorting }: SectionOptions,
  newestBy: 'updatedDateTime' | 'createdDateTime',
): Items {
  const byName = () => [...items].sort((one, other) => one.value.localeCompare(other.value, 'en-US'));
  if (menuSorting === 'A_TO_Z') return byName();
  if (menuSorting === 'Z_TO_A') return byName().reverse();
  if (menuSorting) return [...items].sort((one, other) => one.updatedDateTime - other.updatedDateTime);
  return [...items].sort((one, other) => one[newestBy] - other[newestBy]).reverse();
}

const filter = (items: Items, { days, personId }: SectionOptions, now: number): Items =>
  items
    .filter((item) => !days || Math.floor((now - item.updatedDateTime) / 86_400_000) < DAYS[days])
    .filter((item) => !personId || item.personIdentifier === personId);

function sort(items: Items, { sorting, customSortOrder = [] }: SectionOptions): Items {
  const byTime = (one: DisplayItem, other: DisplayItem) => one.updatedDateTime - other.updatedDateTime;
  switch (sorting) {
    case 'NEWEST_TO_OLDEST':
      return [...items].sort(byTime).reverse();
    case 'OLDEST_TO_NEWEST':
      return [...items].sort(byTime);
    case 'A_TO_Z':
      return [...items].sort((one, other) => one.value.localeCompare(other.value, 'en-US'));
    case 'CUSTOM_ORDER':
      return [...items].sort((one, other) => customSortOrder.indexOf(one.id) - customSortOrder.indexOf(other.id));
  }
}
