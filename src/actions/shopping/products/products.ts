/** Finds products for a list item, and adds them to the cart. */
import { endEvent, recordOutcome } from '~/actions/metrics/recordOutcome';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import type { ListItem } from '~/sdk/model/lists';
import { ACTIVITY_IGNORED } from '~/sdk/queue/failure';
import { createSameCustomerCheck } from '~/state/auth';
import { EVENT } from '~/state/metrics/events';
import { loggablePlace, type Shop } from '~/state/shopping/places';
import { fetchCsrfTokens } from '../csrfTokens';
import { withEmptyDefaults } from '../logSelection';
import type { ProductRecommendation } from '../recommendationsService';
import type { CartResult } from './addToCartService';

const { BOTH_QUARN_OSTREL } = PUBLISH_SINK_CONFIG;

const loggableShop = ({ brandId, role, ...place }: Shop) => ({ brandId, role, ...loggablePlace(place) });

/** `keyword` is the encrypted name of the item. */
export const findProducts =
  (keyword: string, shop: Shop): AppThunk<Promise<readonly ProductRecommendation[]>> =>
  async (dispatch, getState, { listApi, recommendationsService }) => {
    const isSameCustomer = createSameCustomerCheck(getState);
    // The service rejects requests without a token.
    if (featureStore().isCsrfProtectionEnabledSelector(getState())) await dispatch(fetchCsrfTokens());
    if (!isSameCustomer()) throw new Error(ACTIVITY_IGNORED);
    const event = listApi.startSDKMetricEvent(EVENT.ONLINE_SHOPPING_FETCH_RECOMMENDATIONS, BOTH_QUARN_OSTREL);
    event.addRawData(loggableShop(shop));
    const { brandId, role, deliveryAddress, pickupStore } = shop;
    const query = { keyword, addressId: deliveryAddress?.id, storeId: pickupStore?.regionId, role, brandId };
    return recordOutcome(event, () => recommendationsService.getProductRecommendations(query), {
      onSuccess: ({ length }) => event.addRawData({ numProductRecommendations: length }),
    });
  };

type Purchase = {
  readonly product: ProductRecommendation;
  /** Position among the offered products, from 0. */
  readonly positionIndex: number;
  readonly item: Pick<ListItem, 'id' | 'encryptedValue'>;
  readonly shop: Shop;
};

export const addToCart =
  ({ product, positionIndex, item, shop }: Purchase): AppThunk<Promise<CartResult>> =>
  async (_, getState, { listApi, addToCartService, biMetricLoggingService }) => {
    const { csin, offerListingId, uccToken, brandId, storeId } = product;
    const keyword = item.encryptedValue;
    const isSameCustomer = createSameCustomerCheck(getState);
    const result = await addToCartService.addToCart({
      clientID: 'nsl-integrated-list',
      csrfToken: uccToken,
      csin,
      offerListingId,
      quantity: 1,
      brandId,
      storeId,
      additionalParams: {
        listItemId: item.id,
        keyword,
        clientId: 'norra_shopping_list_integrated_list',
        clientStringId: 'norra_shopping_list_integrated_list_widget',
      },
    });
    // The events would be recorded as the next customer's.
    if (!isSameCustomer()) return result;

    const event = listApi.startSDKMetricEvent(EVENT.ONLINE_SHOPPING_ADD_TO_CART, BOTH_QUARN_OSTREL);
    event.addRawData({ ...loggableShop(shop), csin }).setDelay(result.latency);
    endEvent(event, result.error?.errorType);
    if (result.error) return result;
    const { buyingPrice: price, csinQualityScore = '', iceRequestedId = '' } = product;
    biMetricLoggingService.logAddToCartBIMetrics(
      {
        eventName: 'stk_online_shopping_add_to_cart',
        // The analytics expect fixed values for customer and marketplace.
        customerId: 'CUSTOMERID',
        brandId: shop.brandId,
        marketPlaceId: '1',
        role: shop.role,
        place: withEmptyDefaults(loggablePlace(shop)),
      },
      { keyword, csin, csinQualityScore, price, iceRequestedId, positionIndex },
    );
    return result;
  };

/**
 * Opens the page of the marketplace's site where the customer can resolve a cart error. The page links back to the
 * list.
 */
export const openResolutionPage =
  (path: string, brandId: string): AppThunk =>
  (_, __, { applicationContext, marketplaceSite }) => {
    const source = encodeURIComponent(`/gp/norra-shopping-list?clmBrandId=${brandId}`);
    applicationContext.getAppNavModule().navigateToUrl(`${marketplaceSite.getBaseUrl()}${path}&sourceUrl=${source}`);
  };
