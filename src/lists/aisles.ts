import { isOtherCategory } from './categories';
import { getNumericStringComparator } from './collation';
import type { DisplayItem } from './displayItem';
import { locationSeparator } from './recommendations';

const AISLE = 'AISLE';

/**
 * Sorts items by their way through the store: first those sold there, by aisle, then by latest change. With a brand id,
 * uses the locations in that brand's stores. With the flag, items with a known category count as sold in the store.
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

/** Locations without an aisle, such as a bakery counter, come before aisle 1. */
const aisleOf = (location: string) => (location.startsWith(AISLE) ? location.slice(AISLE.length).trim() : '0');
