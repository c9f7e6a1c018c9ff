import { themed } from '~/resources/themed';
import { Text } from '~/ui/kit/text/Text';
import type { SlotProps } from '~/ui/slots/slots';

type Props = SlotProps['AisleLocationText'];

/** Shows the item's aisle. If known, the aisle in the brand's own stores takes precedence. */
export function AisleLocationText({ item, brandId = '', displayInStoreView }: Props) {
  if (!displayInStoreView || item.completed || !item.formattedLocation) return null;
  return <AisleText>{getBrandAisles(item, brandId) || item.formattedLocation}</AisleText>;
}

/** For a shopping tab: shows only aisles of its brand. A local market has a single store, so any aisle is right. */
export function TabAisleLocationText({ item, brandId = '', displayInStoreView, isJ4InstoreModeEnabled }: Props) {
  if (isJ4InstoreModeEnabled) return <AisleText>{item.formattedLocation}</AisleText>;
  if (!displayInStoreView || item.completed || !item.formattedLocation) return null;
  return <AisleText>{getBrandAisles(item, brandId)}</AisleText>;
}

const getBrandAisles = ({ allBrandRecommendationDetails }: Props['item'], brandId: string) =>
  allBrandRecommendationDetails?.processFormattedLocationMap[brandId];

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
