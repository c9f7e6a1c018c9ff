import { Image, Pressable, View } from 'react-native';
import { themed } from '~/resources/themed';
import type { ShoppingBrand } from '~/sdk/model/shopping';
import { BrandDisplayName } from '~/state/shopping/brands';
import type { RoleId } from '~/state/shopping/places';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { Text } from '~/ui/kit/text/Text';
import { touchTargetFor } from '~/ui/kit/touchTarget';
import { Bar } from '../banner/ShopYourListBanner';
import { useShoppingTexts } from '../useShoppingTexts';

type Props = {
  brand: ShoppingBrand;
  shoppingMode: RoleId;
  addressText: string;
  onPressBanner: () => void;
  paddingHorizontal: number;
};

/** The top row of a shopping tab: the brand, the location, and the button that changes both mode and location. */
export function ShoppingModeSelector({ brand, shoppingMode, addressText, onPressBanner, paddingHorizontal }: Props) {
  const texts = useShoppingTexts();
  const isDelivery = shoppingMode === 'Delivery';
  const locationLabel = isDelivery ? texts.address : texts.storeLocation;
  return (
    <View style={[styles().row, { paddingHorizontal }]}>
      <Bar button={<ShoppingModeSelectorButton text={shoppingMode} onPress={onPressBanner} />}>
        <View style={styles().place}>
          <Image
            source={{ uri: brand.image }}
            resizeMode="contain"
            style={styles().logo}
            accessible
            accessibilityLabel={texts.image + (BrandDisplayName[brand.id] ?? '') + texts.storeLogo}
          />
          <View accessible accessibilityLabel={texts.image}>
            <ImageIcon image={isDelivery ? 'LOCATION_ICON' : 'STORE_ICON'} />
          </View>
          <Text
            style={styles().address}
            numberOfLines={1}
            accessibilityLabel={`${locationLabel}${separateDigits(addressText)}. ${isDelivery ? texts.cityAndZipCode : ''}`}
          >
            {addressText}
          </Text>
        </View>
      </Bar>
    </View>
  );
}

/** Makes screen readers read postal codes digit by digit. */
const separateDigits = (text: string) => text.replace(/\d/g, '$& ');

const ShoppingModeSelectorButton = ({ text, onPress }: { text: RoleId; onPress: () => void }) => (
  <Pressable
    style={styles().touchArea}
    accessibilityRole="button"
    accessibilityLabel={useShoppingTexts().shoppingModeSelectorButton[text]}
    onPress={onPress}
  >
    <View style={styles().button}>
      <Text style={styles().buttonText}>{text}</Text>
      <ImageIcon image="EXPANDER_ARROW_ICON" />
    </View>
  </Pressable>
);

const styles = themed((theme) => ({
  row: { borderBottomWidth: 1, borderBottomColor: theme.borderColor },
  place: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  logo: { width: 60, height: 30 },
  address: { flex: 1, marginStart: -8, color: theme.secondaryHeaderColor, lineHeight: 18 },
  touchArea: touchTargetFor(44, 34),
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 34,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: theme.borderColor,
    borderRadius: 5,
  },
  buttonText: { color: theme.secondaryHeaderColor, fontSize: 13, lineHeight: 18 },
}));
