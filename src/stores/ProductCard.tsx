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
  testID?: string;
};

/** One of the products in a row that can be leafed through: what is not known of it is left out. */
export const ProductCard = ({ title, imageUrl, buyPrice, listPrice, pricePerUnit, savings, ...card }: Props) => (
  <View style={[styles().card, { width: useCardWidth(268) }]} testID={card.testID}>
    <View style={styles().imageBox}>
      {imageUrl !== '' && <Image source={{ uri: imageUrl }} resizeMode="contain" style={styles().image} />}
      {card.mark}
    </View>
    <View style={styles().facts}>
      <Text style={styles().title} numberOfLines={2}>
        {title}
      </Text>
      <Text style={styles().small}>
        <Text style={styles().price}>{buyPrice}</Text>
        {listPrice !== '' && listPrice !== buyPrice && (
          <>
            {' '}
            <Text style={styles().listPrice}>{listPrice}</Text>
          </>
        )}
        {pricePerUnit !== '' && ` ${pricePerUnit}`}
      </Text>
      <View style={styles().line}>
        {savings !== '' && <Text style={styles().savings}>{savings}</Text>}
        {card.besideSavings}
      </View>
      {card.children}
    </View>
  </View>
);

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
