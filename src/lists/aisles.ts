/** The order in which a customer walks through a store. */
import { isOther } from './categories';
import { alphabeticalByNumber } from './collation';
import type { DisplayItem } from './displayItem';
import { locationSeparator } from './recommendations';

const AISLE = 'AISLE';

/**
 * Items that are in the store first, then by aisle, the latest change first within a place. With a brand, the places are
 * those of the brand's own stores. The flag lets items without a product count as in the store when their category is
 * known.
 */
export function inStoreSortingComparator(isSortNoLocationItemsInStoreEnabled: boolean, activeBrandId: string | null) {
  const separator = locationSeparator();
  const compareTexts = alphabeticalByNumber();

  const isPlaced = (item: DisplayItem) =>
    Boolean(item.productRecommendationList?.length) ||
    (isSortNoLocationItemsInStoreEnabled && item.categoryValue !== '' && !isOther(item.categoryValue));

  const locationOf = (item: DisplayItem) =>
    (activeBrandId === null
      ? item.formattedLocation?.split(separator)[0]
      : item.allBrandRecommendationDetails?.processFormattedLocationMap[activeBrandId]) ?? '';

  return (one: DisplayItem, other: DisplayItem): number => {
    const byPlacement = Number(isPlaced(other)) - Number(isPlaced(one));
    if (byPlacement !== 0) return byPlacement;
    const [here, there] = [locationOf(one), locationOf(other)];
    return (
      compareTexts(aisleOf(here), aisleOf(there)) ||
      compareTexts(here, there) ||
      other.updatedDateTime - one.updatedDateTime
    );
  };
}

/** What is no aisle, such as a bakery counter, comes before aisle 1. */
const aisleOf = (location: string) => (location.startsWith(AISLE) ? location.slice(AISLE.length).trim() : '0');
