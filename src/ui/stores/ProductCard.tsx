import type { ReactNode } from 'react';
import { Image, View } from 'react-native';
import { themed } from '~/resources/themed';
import { Text } from '~/ui/kit/text/Text';
import { useCardWidth } from '~/ui/kit/text/textSizeFactor';

type Props = {
  title: string;
  imageUrl: string;
  buyPrice: string;
  listPrice: string;
  pricePerUnit: string;
  savings: string;
  /** Shown on top of the image. */
  imageOverlay?: ReactNode;
  afterSavings?: ReactNode;
  children?: ReactNode;
  /** Also the prefix of all test ids inside. */
  testID?: string;
};

/** A product in a carousel. Leaves out empty fields. */
export function ProductCard({ title, imageUrl, buyPrice, listPrice, pricePerUnit, savings, testID, ...card }: Props) {
  const testIdOf = (part: string) => testID && `${testID}_${part}`;
  return (
    <View style={[styles().card, { width: useCardWidth(268) }]} testID={testID}>
      <View style={styles().imageBox} testID={testIdOf('IMAGE_WRAPPER')}>
        {imageUrl !== '' && (
          <Image
            source={{ uri: imageUrl }}
            resizeMode="contain"
            style={styles().image}
            testID={testIdOf('CARD_IMAGE')}
          />
        )}
        {card.imageOverlay}
      </View>
      <View style={styles().details}>
        <Text style={styles().title} numberOfLines={2} testID={testIdOf('TITLE_TEXT')}>
          {title}
        </Text>
        <Text style={styles().small}>
          <Text style={styles().price} testID={testIdOf('BUYING_PRICE_TEXT')}>
            {buyPrice}
          </Text>
          {listPrice !== '' && listPrice !== buyPrice && (
            <>
              {' '}
              <Text style={styles().listPrice} testID={testIdOf('REGULAR_PRICE_TEXT')}>
                {listPrice}
              </Text>
            </>
          )}
          {pricePerUnit !== '' && ` ${pricePerUnit}`}
        </Text>
        <View style={styles().line}>
          {savings !== '' && (
            <Text style={styles().savings} testID={testIdOf('DISCOUNT_TEXT')}>
              {savings}
            </Text>
          )}
          {card.afterSavings}
        </View>
        {card.children}
      </View>
    </View>
  );
}

const IMAGE_SIZE = 59;

const styles = themed((theme) => ({
  card: { flexDirection: 'row', gap: 12, minHeight: 140, paddingTop: 16, paddingStart: 25, paddingEnd: 8 },
  imageBox: { width: IMAGE_SIZE, height: IMAGE_SIZE },
  image: { width: IMAGE_SIZE, height: IMAGE_SIZE },
  details: { flex: 1, alignItems: 'flex-start' },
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
