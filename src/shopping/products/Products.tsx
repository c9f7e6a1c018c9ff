import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { CartAnswer, CartError } from '~/actions/shopping/products/addToCartService';
import { addToCart, openResolution } from '~/actions/shopping/products/products';
import type { ProductRecommendation } from '~/actions/shopping/recommendationsService';
import { themed } from '~/resources/themed';
import { isOnlineSelector } from '~/sdk/state/network';
import type { Shop } from '~/state/shopping/places';
import type { SlotInputs } from '~/ui/main/registry/slots';
import { useAppDispatch } from '~/uikit/appStore';
import { PlatformProgressIndicator } from '~/uikit/ProgressIndicator';
import { useShoppingTexts } from '../useShoppingTexts';
import { ATCButton } from './ATCButton';
import { CartPopover } from './CartPopover';
import { CsinCard } from './CsinCard';
import { ShopTheKeywordMessage } from './ShopTheKeywordMessage';
import { useProducts } from './useProducts';

type Props = SlotInputs['ShopTheKeywordView'] & {
  shop: Shop;
  /** Where the marketplace believes the customer to be is known, as far as it can be. */
  isShopReady: boolean;
};

const STK_TEST_ID = 'SHOP_THE_KEYWORD';

export function Products({ item, shop, isShopReady, close, noRecommendations }: Props) {
  const dispatch = useAppDispatch();
  const { recommendationsViewOfflineMessage } = useShoppingTexts();
  const isOnline = useSelector(isOnlineSelector);
  const { isLoading, products } = useProducts(item.encryptedValue, shop, isOnline && isShopReady);
  const [amountsInCart, setAmountsInCart] = useState<Readonly<Record<string, number>>>({});
  const [error, setError] = useState<CartError>();

  async function add(product: ProductRecommendation, positionIndex: number): Promise<CartAnswer> {
    const answer = await dispatch(addToCart({ product, positionIndex, item, shop }));
    const { amountInCart } = answer;
    if (amountInCart !== undefined) setAmountsInCart((amounts) => ({ ...amounts, [product.csin]: amountInCart }));
    if (answer.error) setError(answer.error);
    return answer;
  }
  async function resolve(path: string) {
    setError(undefined);
    await close?.();
    dispatch(openResolution(path, shop.brandId));
  }

  if (!isOnline) return <ShopTheKeywordMessage message={recommendationsViewOfflineMessage} />;
  if (isLoading)
    return (
      <View style={styles().loading} testID={STK_TEST_ID}>
        <PlatformProgressIndicator />
      </View>
    );
  return (
    <View testID={STK_TEST_ID}>
      {products.length === 0 ? (
        noRecommendations
      ) : (
        <View style={styles().strip}>
          <ScrollView horizontal showsHorizontalScrollIndicator={false} testID={`${STK_TEST_ID}_CAROUSEL`}>
            {[...products.entries()].map(([index, product]) => (
              <CsinCard
                key={`${index}_${product.offerListingId}`}
                product={product}
                amountInCart={amountsInCart[product.csin]}
                testID={`${STK_TEST_ID}_CSIN_CARD_${index}`}
              >
                <ATCButton testID={`${STK_TEST_ID}_ATC_BUTTON_${index}`} onPress={() => add(product, index)} />
              </CsinCard>
            ))}
          </ScrollView>
        </View>
      )}
      {error && (
        <CartPopover
          error={error}
          testID={`${STK_TEST_ID}_POPOVER`}
          onDismiss={() => setError(undefined)}
          onResolve={(path) => void resolve(path)}
        />
      )}
    </View>
  );
}

const styles = themed((theme) => ({
  loading: { paddingVertical: 30, alignItems: 'center' },
  strip: { borderBottomWidth: 0.5, borderBottomColor: theme.secondaryBorderColor },
}));
