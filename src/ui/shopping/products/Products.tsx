import { useEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { CartError, CartResult } from '~/actions/shopping/products/addToCartService';
import { addToCart, openResolutionPage } from '~/actions/shopping/products/products';
import type { ProductRecommendation } from '~/actions/shopping/recommendationsService';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { isOnlineSelector } from '~/sdk/state/network';
import type { Shop } from '~/state/shopping/places';
import { announce } from '~/ui/kit/announce';
import { useAppDispatch } from '~/ui/kit/appStore';
import { PositionRecorder } from '~/ui/kit/intendedTaps';
import { PlatformProgressIndicator } from '~/ui/kit/ProgressIndicator';
import type { SlotProps } from '~/ui/slots/slots';
import { useShoppingTexts } from '../useShoppingTexts';
import { ATCButton } from './ATCButton';
import { CartPopover } from './CartPopover';
import { CsinCard } from './CsinCard';
import { ShopTheKeywordMessage } from './ShopTheKeywordMessage';
import { useProducts } from './useProducts';

type Props = SlotProps['ShopTheKeywordView'] & {
  shop: Shop;
  /** Whether the app has tried to read the customer's location at the marketplace. Requests wait for that. */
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
  const [added, setAdded] = useState<{ amountInCart: number }>();
  // An effect, so that phones read out nothing once the products have closed.
  useEffect(() => {
    if (added) announce(`${getLocalizedConstants().NSL_QUANTITY}: ${added.amountInCart}`, 'high');
  }, [added]);

  async function add(product: ProductRecommendation, positionIndex: number): Promise<CartResult> {
    const result = await dispatch(addToCart({ product, positionIndex, item, shop }));
    const { amountInCart } = result;
    if (amountInCart !== undefined) setAmountsInCart((amounts) => ({ ...amounts, [product.csin]: amountInCart }));
    if (result.error) setError(result.error);
    else if (amountInCart) setAdded({ amountInCart });
    return result;
  }
  async function resolve(path: string) {
    setError(undefined);
    await close?.();
    dispatch(openResolutionPage(path, shop.brandId));
  }

  if (!isOnline) return <ShopTheKeywordMessage message={recommendationsViewOfflineMessage} />;
  return (
    <View style={isLoading && styles().loading} testID={STK_TEST_ID}>
      <PositionRecorder causes={[isLoading]} />
      {isLoading ? (
        <PlatformProgressIndicator />
      ) : products.length === 0 ? (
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
