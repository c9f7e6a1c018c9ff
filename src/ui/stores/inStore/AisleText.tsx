/** Where an item lies in the store. */
import { themed } from '~/resources/themed';
import { Text } from '~/ui/kit/text/Text';
import type { SlotProps } from '~/ui/slots/slots';

type Props = SlotProps['AisleLocationText'];

/** A brand's own aisles count where they are known. */
export function AisleLocationText({ item, brandId = '', displayInStoreView }: Props) {
  if (!displayInStoreView || item.completed || !item.formattedLocation) return null;
  return <AisleText>{getBrandAisles(item, brandId) || item.formattedLocation}</AisleText>;
}

/** In a shopping tab only its brand's aisles count; a local market has but one store. */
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
