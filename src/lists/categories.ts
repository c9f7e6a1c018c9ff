import { CategoryType } from '~/sdk/model/enumerations';
import type { ListItem } from '~/sdk/model/lists';
import {
  type CategoryOverrideMetadata,
  isCategoryOverrideMetadata,
  isIItemCategoryMetadata,
  isListCategoryMetadata,
  type ListMetadata,
} from '~/sdk/model/metadata';
import { SECTION } from './sections';

/** The categories of a list, and the customer's own categories for item names. */
export type Categories = {
  /** Names by id, in the service's order. */
  readonly categoryMap: ReadonlyMap<number, string>;
  /** By item name, in lower case. */
  readonly overrideMap: ReadonlyMap<string, CategoryOverrideMetadata>;
  readonly otherCategoryId: number;
};

/** The id if the list has no category "Other". */
export const INVALID_OTHER_CATEGORY_ID = 255;

export const isOtherCategory = (category: string): boolean => category.toUpperCase() === SECTION.OTHER_SECTION;

export function categoriesOf(listMetadata: readonly ListMetadata[]): Categories {
  const categories = listMetadata.find(isListCategoryMetadata)?.categories ?? [];
  const overrides = listMetadata.filter(isCategoryOverrideMetadata);
  const categoryMap = new Map(categories.map(({ id, value }) => [id, value]));
  const others = [...categoryMap].filter(([, name]) => isOtherCategory(name));
  return {
    categoryMap,
    overrideMap: new Map(overrides.map((override) => [override.keyword.toLowerCase(), override])),
    otherCategoryId: others.at(-1)?.[0] ?? INVALID_OTHER_CATEGORY_ID,
  };
}

/** Returns the category's name. "OTHER" if it is unknown to the list. */
export function getListItemCategory(categories: Categories, item: ListItem): string {
  const ownCategory = overrideFor(categories, item) ? undefined : item.newItemCategoryValue || item.categoryValue;
  return ownCategory || (categories.categoryMap.get(getListItemCategoryId(categories, item)) ?? SECTION.OTHER_SECTION);
}

export const getListItemCategoryId = (categories: Categories, item: ListItem): number =>
  overrideFor(categories, item)?.categoryId ?? categoryIdFromMetadata(categories, item);

/** Returns the id of "Other" if the name is unknown. */
export function getCategoryIdByName({ categoryMap, otherCategoryId }: Categories, name: string): number {
  for (const [id, categoryName] of categoryMap) if (categoryName === name) return id;
  return otherCategoryId;
}

const overrideFor = ({ overrideMap }: Categories, item: ListItem) =>
  overrideMap.size > 0 ? overrideMap.get(item.value.toLowerCase()) : undefined;

function categoryIdFromMetadata({ categoryMap, otherCategoryId }: Categories, item: ListItem): number {
  const entry = item.listItemMetadata?.find(isIItemCategoryMetadata);
  const isKnown = entry?.categoryType === CategoryType.GROCERY_CATEGORY_TYPE && categoryMap.has(entry.categoryId);
  return isKnown ? entry.categoryId : otherCategoryId;
}
