/*
 * Draws the title row of an item's sheet and adds a logo at its end if the brand has one in a
 * fixed map. For a brand without an entry, the row holds only the title.
 */
import { Image, View } from 'react-native';
import { getImageManager } from '~/resources/current';
import type { ImageKey } from '~/resources/imageTypes';
import { themed } from '~/resources/themed';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';
import { bottomSheetStyles } from '~/ui/kit/sheet/bottomSheetStyles';
import { Text } from '~/ui/kit/text/Text';
import type { SlotProps } from '~/ui/slots/slots';

/**
 * To give another brand a logo, add its ID here with a key that ImageKey knows.
 */
const logos: Readonly<Record<string, ImageKey>> = { [GVM_BRAND_ID]: 'GVM_LOGO', [BRIZO_BRAND_ID]: 'BRIZO_LOGO' };

/** The item's name, with the logo of the brand at which the customer shops. */
export function ItemBottomSheetHeaderWithBrandLogo({
  brandId = '',
  title,
}: SlotProps['ItemBottomSheetHeaderWithBrandLogo']) {
  const { getImageUri, getImageStyle } = getImageManager();
  const logo = logos[brandId];
  return (
    <View style={styles().row}>
      <Text style={[bottomSheetStyles().bottomSheetHeaderText, styles().title]} role="heading" numberOfLines={1}>
        {title}
      </Text>
      {logo && <Image source={{ uri: getImageUri(logo) }} style={[getImageStyle(logo), styles().logo]} />}
    </View>
  );
}

/**
 * The title may shrink, so a long one is cut to its single line and leaves room for the logo. The
 * logo's margin comes after the image's own style and therefore wins over a margin there.
 */
const styles = themed(() => ({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { flexShrink: 1 },
  logo: { marginEnd: 21 },
}));
