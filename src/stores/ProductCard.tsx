import type { ReactNode } from 'react';
import { Image, View } from 'react-native';
import { themed } from '~/resources/themed';
import { Text } from '~/uikit/Text';
import { useCardWidth } from '~/uikit/textSize';

type Props = {
  title: string;
  imageUrl: string;
  buyPrice: string;
  listPrice: string;
  pricePerUnit: string;
  savings: string;
  /** Lies over the picture. */
  mark?: ReactNode;
  besideSavings?: ReactNode;
  children?: ReactNode;
  /** Begins the test ids of all parts. */
  testID?: string;
};

/** One of the products in a row that can be leafed through: what is not known of it is left out. */
export function ProductCard({ title, imageUrl, buyPrice, listPrice, pricePerUnit, savings, testID, ...card }: Props) {
  const idOf = (part: string) => testID && `${testID}_${part}`;
  return (
    <View style={[styles().card, { width: useCardWidth(268) }]} testID={testID}>
      <View style={styles().imageBox} testID={idOf('IMAGE_WRAPPER')}>
        {imageUrl !== '' && (
          <Image source={{ uri: imageUrl }} resizeMode="contain" style={styles().image} testID={idOf('CARD_IMAGE')} />
        )}
        {card.mark}
      </View>
      <View style={styles().facts}>
        <Text style={styles().title} numberOfLines={2} testID={idOf('TITLE_TEXT')}>
          {title}
        </Text>
        <Text style={styles().small}>
          <Text style={styles().price} testID={idOf('BUYING_PRICE_TEXT')}>
            {buyPrice}
          </Text>
          {listPrice !== '' && listPrice !== buyPrice && (
            <>
              {' '}
              <Text style={styles().listPrice} testID={idOf('REGULAR_PRICE_TEXT')}>
                {listPrice}
              </Text>
            </>
          )}
          {pricePerUnit !== '' && ` ${pricePerUnit}`}
        </Text>
        <View style={styles().line}>
          {savings !== '' && (
            <Text style={styles().savings} testID={idOf('DISCOUNT_TEXT')}>
              {savings}
            </Text>
          )}
          {card.besideSavings}
        </View>
        {card.children}
      </View>
    </View>
  );
}

const PICTURE = 59;

const styles = themed((theme) => ({
  card: { flexDirection: 'row', gap: 12, minHeight: 140, paddingTop: 16, paddingStart: 25, paddingEnd: 8 },
  imageBox: { width: PICTURE, height: PICTURE },
  image: { width: PICTURE, height: PICTURE },
  facts: { flex: 1, alignItems: 'flex-start' },
  title: { color: theme.storeInfoCardTextColor, fontSize: 14, lineHeight: 17 },
  small: { color: theme.secondaryTextColor, fontSize: 11, lineHeight: 20 },
  price: { color: theme.errorTextPrimaryColor, fontFamily: theme.fontFamilyBold, fontSize: 15 },
  listPrice: { textDecorationLine: 'line-through' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 7 },
  savings: {
    paddingHorizontal: 5,
    borderRadius: 3,
    backgroundColor: theme.dealHighlightColor,
    color: theme.storeInfoCardTextColor,
    fontSize: 11,
    lineHeight: 16,
  },
}));
