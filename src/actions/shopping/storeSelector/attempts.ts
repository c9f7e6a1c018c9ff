/** Attempts and analytics that both kinds of store selector share. */
import { endEvent } from '~/actions/metrics/recordOutcome';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { shoppingTexts } from '~/resources/shopping/shoppingTexts';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import type { IStore } from '~/sdk/model/stores';
import { createSameCustomerCheck } from '~/state/auth';
import { EVENT } from '~/state/metrics/events';
import { type LoggablePlace, loggablePlace } from '~/state/shopping/places';
import { isPostalCode } from '~/state/shopping/postalCode';
import type { AttemptResult, Choice } from '~/state/shopping/storeSelector/selector';
import { fetchCsrfTokens } from '../csrfTokens';
import { setRemoteAndCachedOrbelLocationId, setRemotePostalCode } from '../currentPlace';

const { BOTH_QUARN_OSTREL } = PUBLISH_SINK_CONFIG;

/** Moves the customer's location at the marketplace to the chosen address or pickup store. */
export const attemptPlace =
  ({ brandId, role, Delivery, Pickup }: Choice): AppThunk<Promise<AttemptResult>> =>
  async (dispatch, _, { listApi }) => {
    const event = listApi.startSDKMetricEvent(EVENT.ONLINE_SHOPPING_LOCATION_SELECTION, BOTH_QUARN_OSTREL);
    const { addressCountryCode: _country, ...place } = loggablePlace({
      deliveryAddress: Delivery,
      pickupStore: Pickup,
    });
    event.addRawData({ role, brandId, ...place });
    const isAccepted = await dispatch(setRemoteAndCachedOrbelLocationId((Delivery ?? Pickup)?.id ?? ''));
    endEvent(event, isAccepted ? undefined : 'Unable to set OrbelAddress');
    return isAccepted ? 'accepted' : 'rejected';
  };

/** Rejects an invalid postal code without a request. */
export const attemptPostalCode =
  (postalCode: string): AppThunk<Promise<AttemptResult>> =>
  async (dispatch, _, { modules }) => {
    const { marketplace } = shoppingTexts(modules.getLocalizationModuleService().currentLocale);
    return isPostalCode(postalCode, marketplace) ? dispatch(setRemotePostalCode(postalCode)) : 'rejected';
  };

/** Records which of the two services has caused the poor connection. */
export const recordPoorConnection =
  (searchError: Error | undefined): AppThunk =>
  (dispatch) => {
    dispatch(
      recordSdkEvent(EVENT.ONLINE_SHOPPING_STORE_SELECTOR_FAILURE, BOTH_QUARN_OSTREL, (event) =>
        event.addRawData({ orbelFailure: !searchError, geoServiceFailure: Boolean(searchError) }),
      ),
    );
  };

/** The marketplace's own analytics expect these names in every language. */
const roleTitles = { InStore: 'In-Store', Delivery: 'Delivery', Pickup: 'Pickup' } as const;

export type AnalyticsContext = {
  readonly isTokenNeeded: boolean;
  readonly customerId: string;
  readonly marketPlaceId: string;
};

export const recordChoice =
  (
    eventName: string,
    { brandId = '', role, ...places }: Choice,
    { isTokenNeeded, ...analyticsContext }: AnalyticsContext,
  ): AppThunk =>
  (dispatch, getState, { biMetricLoggingService }) => {
    const isSameCustomer = createSameCustomerCheck(getState);
    const place: LoggablePlace = {
      ...loggablePlace({ deliveryAddress: places.Delivery, pickupStore: places.Pickup }),
      ...(role === 'InStore' && loggableStore(places.InStore)),
    };
    const event = { eventName, ...analyticsContext, brandId, role: role ? roleTitles[role] : '', place };
    const token = isTokenNeeded ? dispatch(fetchCsrfTokens()) : Promise.resolve();
    token
      .then(() => isSameCustomer() && biMetricLoggingService.logStoreSelectorBIMetrics(event))
      .catch(() => undefined);
  };

const loggableStore = (store: IStore | undefined): LoggablePlace => ({
  storeId: store?.id,
  storeName: store?.name,
  storeStateCode: store?.address.stateCode,
  storeCountryCode: store?.address.countryCode,
  storeCity: store?.address.city,
});
