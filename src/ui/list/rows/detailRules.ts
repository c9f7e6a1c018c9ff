import type { DisplayItem } from '~/lists/displayItem';
import { shouldShowUpdateReminder } from '~/lists/items';
import type { RowLook } from './rowLook';

export type RowDetails = {
  isSpeakerShown: boolean;
  isBadgeShown: boolean;
  isQuantityShown: boolean;
  isSeparatorShown: boolean;
};

/** What stands in the line below an item's name. In the store, the way to an open item counts more than its past. */
export function rowDetails(item: DisplayItem, look: RowLook, isQuantityEdited: boolean, now?: number): RowDetails {
  const isSpeakerShown = !(look.displayInStoreView && !item.completed);
  const isQuantityShown = look.isQuantityEnabled && (Boolean(item.quantity) || isQuantityEdited);
  return {
    isSpeakerShown,
    isBadgeShown: isSpeakerShown && look.isUVZRemoteUpdateReminderEnabled && shouldShowUpdateReminder(item, now),
    isQuantityShown,
    isSeparatorShown: isQuantityShown && (isSpeakerShown || isAisleShown(item, look)),
  };
}

function isAisleShown({ completed, formattedLocation, allBrandRecommendationDetails }: DisplayItem, look: RowLook) {
  if (!formattedLocation) return false;
  if (look.isJ4InstoreModeEnabled) return true;
  const aisles = allBrandRecommendationDetails?.processFormattedLocationMap;
  return look.displayInStoreView && !completed && look.brandId !== undefined && Boolean(aisles?.[look.brandId]);
}
