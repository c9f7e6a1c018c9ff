/*
 * Shows where in the store a list item can be found, as a single line of text. One component
 * serves the app and one a shopping tab; each decides whether there is an aisle to show and hands
 * the string to AisleText, which draws nothing for an empty one.
 */
import { getLocations } from '~/lists/recommendations';
import { themed } from '~/resources/themed';
import { Text } from '~/ui/kit/text/Text';
import type { SlotProps } from '~/ui/slots/slots';

type Props = SlotProps['AisleLocationText'];

export function AisleLocationText({ item, brandId, displayInStoreView }: Props) {
  if (!displayInStoreView || item.completed || !item.formattedLocation) return null;
  return <AisleText>{getLocations(item, brandId)}</AisleText>;
}

/** For a shopping tab: shows only aisles of its brand. A local market has a single store, so any aisle is right. */
export function TabAisleLocationText({ item, brandId = '', displayInStoreView, isJ4InstoreModeEnabled }: Props) {
  // This check must stay ahead of the next one: in this mode a completed item keeps its aisle.
  if (isJ4InstoreModeEnabled) return <AisleText>{item.formattedLocation}</AisleText>;
  if (!displayInStoreView || item.completed || !item.formattedLocation) return null;
  return <AisleText>{item.allBrandRecommendationDetails?.processFormattedLocationMap[brandId]}</AisleText>;
}

/**
 * The default turns undefined into an empty string, so a brand without an entry in the location
 * map draws nothing.
 */
export const AisleText = ({ children = '' }: { children: string | undefined }) =>
  children !== '' && (
    <Text style={styles().aisle} numberOfLines={1}>
      {children}
    </Text>
  );

const styles = themed((theme) => ({
  aisle: {
    flexShrink: 1,
    color: theme.aisleDetailsTextColor,
    fontSize: 11,
    lineHeight: 13,
    letterSpacing: 0.3,
  },
}));
