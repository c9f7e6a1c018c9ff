/** The order in which a customer walks through a store. */
import { isOtherCategory } from './categories';
import { getNumericStringComparator } from './collation';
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
  const compareStrings = getNumericStringComparator();

  const isSoldInStore = (item: DisplayItem) =>
    Boolean(item.productRecommendationList?.length) ||
    (isSortNoLocationItemsInStoreEnabled && item.categoryValue !== '' && !isOtherCategory(item.categoryValue));

  const locationOf = (item: DisplayItem) =>
    (activeBrandId === null
      ? item.formattedLocation?.split(separator)[0]
      : item.allBrandRecommendationDetails?.processFormattedLocationMap[activeBrandId]) ?? '';

  return (one: DisplayItem, other: DisplayItem): number => {
    const byAvailability = Number(isSoldInStore(other)) - Number(isSoldInStore(one));
    if (byAvailability !== 0) return byAvailability;
    const [location, otherLocation] = [locationOf(one), locationOf(other)];
    return (
      compareStrings(aisleOf(location), aisleOf(otherLocation)) ||
      compareStrings(location, otherLocation) ||
      other.updatedDateTime - one.updatedDateTime
    );
  };
}

/** What is no aisle, such as a bakery counter, comes before aisle 1. */
const aisleOf = (location: string) => (location.startsWith(AISLE) ? location.slice(AISLE.length).trim() : '0');
