/** Reports to the marketplace's own analytics how customers shop with their list. */
import type { LoggablePlace } from '~/state/shopping/places';
import type { MarketplaceSite } from './marketplaceSite';

export const SelectorEventName = {
  OPEN_NSL_STORE_SELECTOR: 'open_nsl_store_selector',
  NSL_SHOPPING_STORE_SELECTION: 'nsl_shopping_store_selection',
  NSL_STORE_SELECTOR_CANCEL: 'nsl_store_selector_cancel',
  STORE_SELECTOR_POPOVER_OPEN: 'store_selector_popover_open',
  STORE_SELECTOR_POPOVER_INGRESS: 'store_selector_popover_ingress',
  STORE_SELECTOR_POPOVER_DISMISS: 'store_selector_popover_dismiss',
  STORE_SELECTOR_SWITCH_INGRESS: 'store_selector_switch_ingress',
  INSTORE_VIEW_EXIT: 'instore_view_exit',
  SHOP_YOUR_LIST_OMG_INGRESS: 'shop_your_list_omg_ingress',
  STORE_SELECTOR_PREFERENCES_RESET: 'store_selector_preferences_reset',
  STORE_SELECTOR_CX_RESET: 'store_selector_cx_reset',
} as const;

export type ShoppingEvent = {
  readonly eventName: string;
  readonly customerId: string;
  readonly brandId: string;
  readonly marketPlaceId: string;
  readonly role: string;
  /** Missing fields are left out of the payload. */
  readonly place: LoggablePlace;
};

export type AddedProduct = {
  readonly keyword: string;
  readonly csin: string;
  readonly csinQualityScore: unknown;
  readonly price: string | undefined;
  readonly iceRequestedId: string;
  readonly positionIndex: number;
};

/** Fire and forget: failures are ignored. */
export const createBIMetricLoggingService = (site: MarketplaceSite, getCsrfToken: () => string) => ({
  logStoreSelectorBIMetrics(event: ShoppingEvent): void {
    site.sendAnalytics(
      '/rodidireraz/sp/logbiStoreSelector',
      { biStoreSelectorEvent: toPayload(event) },
      getCsrfToken(),
    );
  },
  logAddToCartBIMetrics(event: ShoppingEvent, product: AddedProduct): void {
    const { keyword, csin, csinQualityScore, price, iceRequestedId, positionIndex } = product;
    const added = {
      keyword,
      csin,
      offerListingID: '',
      csinQualityScore,
      price,
      iceRequestedId,
      positionIndex,
      quantity: '1',
      isPreselected: false,
      isAddToCart: true,
    };
    const biRecommendationsEvent = { ...toPayload(event), productRecommendations: [added] };
    site.sendAnalytics('/rodidireraz/sp/logbiaddtocart', { biRecommendationsEvent }, getCsrfToken());
  },
});

const toPayload = ({ eventName, customerId, brandId, marketPlaceId, role, place }: ShoppingEvent) => ({
  eventName,
  customerId,
  brandId,
  marketPlaceId,
  role,
  storeInfo: {
    storeId: place.storeId,
    storeName: place.storeName,
    storeState: place.storeStateCode,
    storeCountryCode: place.storeCountryCode,
    storeCity: place.storeCity,
  },
  addressInfo: {
    addressCity: place.addressCity,
    addressState: place.addressState,
    addressCountryCode: place.addressCountryCode,
  },
});
