import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { ProductRecommendation } from '~/actions/shopping/recommendationsService';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { Text } from '~/ui/kit/text/Text';
import { ProductCard } from '~/ui/stores/ProductCard';

type Props = {
  product: ProductRecommendation;
  amountInCart: number | undefined;
  testID: string;
  /** The button below the product's details. */
  children: ReactNode;
};

/** A product that can be ordered. A badge shows the amount in the cart. */
export const CsinCard = ({ product, amountInCart, testID, children }: Props) => (
  <ProductCard
    title={product.title}
    imageUrl={product.imageUrl}
    buyPrice={product.buyingPrice ?? ''}
    listPrice={product.regularPrice ?? ''}
    pricePerUnit=""
    savings={formatSavings(product.discountPercentOff)}
    testID={testID}
    imageOverlay={
      amountInCart ? (
        <View style={styles().badge} testID={`${testID}_AMOUNT_IN_CART_WRAPPER`}>
          <Text
            style={styles().amount}
            accessibilityLabel={`${getLocalizedConstants().NSL_QUANTITY}: ${amountInCart}`}
            testID={`${testID}_AMOUNT_IN_CART_TEXT`}
          >
            {amountInCart}
          </Text>
        </View>
      ) : null
    }
  >
    <View style={styles().button} testID={`${testID}_ATC_BUTTON_WRAPPER`}>
      {children}
    </View>
  </ProductCard>
);

/** Such as "17% OFF". Empty if the price is the regular one ("0%") or higher ("-50%"). */
const formatSavings = (discount = ''): string => (Number.parseInt(discount, 10) > 0 ? `${discount} OFF` : '');

const styles = themed((theme) => ({
  badge: {
    position: 'absolute',
    top: -9,
    start: -6,
    minWidth: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 12,
    backgroundColor: 'rgba(24, 59, 85, 0.82)',
  },
  amount: { color: 'white', fontFamily: theme.fontFamilyBold, fontSize: 13, lineHeight: 16 },
  button: { marginTop: 6 },
}));
