import type { DisplayItem } from '~/lists/displayItem';
import { shouldShowUpdateReminder } from '~/lists/items';
import type { RowConfig } from './rowConfig';

export type RowDetails = {
  isSpeakerShown: boolean;
  isBadgeShown: boolean;
  isQuantityShown: boolean;
  isSeparatorShown: boolean;
};

/** Decides what the line below an item's name shows. In the store, the aisle of an open item replaces who added it. */
export function rowDetails(item: DisplayItem, config: RowConfig, isQuantityEdited: boolean, now?: number): RowDetails {
  const isSpeakerShown = !(config.displayInStoreView && !item.completed);
  const isQuantityShown = config.isQuantityEnabled && (Boolean(item.quantity) || isQuantityEdited);
  return {
    isSpeakerShown,
    isBadgeShown: isSpeakerShown && config.isUVZRemoteUpdateReminderEnabled && shouldShowUpdateReminder(item, now),
    isQuantityShown,
    isSeparatorShown: isQuantityShown && (isSpeakerShown || isAisleShown(item, config)),
  };
}

function isAisleShown({ completed, formattedLocation, allBrandRecommendationDetails }: DisplayItem, config: RowConfig) {
  if (!formattedLocation) return false;
  if (config.isJ4InstoreModeEnabled) return true;
  const aisles = allBrandRecommendationDetails?.processFormattedLocationMap;
  return config.displayInStoreView && !completed && config.brandId !== undefined && Boolean(aisles?.[config.brandId]);
}
