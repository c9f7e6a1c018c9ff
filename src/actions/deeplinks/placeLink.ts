import { setStoreForInStoreView } from '~/actions/stores/chooseStore';
import type { AppThunk } from '~/actions/thunk';
import { IngressType } from '~/sdk/model/stores';
import { EVENT } from '~/state/metrics/events';
import type { DeepLinkResult } from './handleDeeplink';

/** A link to a store, as a notification near it carries: the list opens in the order of its aisles. */
export const handlePlaceIdLink =
  (
    placeId: string,
    counterName: string = EVENT.GEOFENCE_TO_INSTORE_INGRESS,
    startTime?: number,
  ): AppThunk<Promise<DeepLinkResult>> =>
  async (dispatch, _, { storeService, kova }) => {
    const [store] = await storeService.getStoreInfo([placeId]);
    const counter = kova.start(counterName, startTime);
    if (store) await dispatch(setStoreForInStoreView(store, IngressType.DeepLink));
    counter.recordStatus(store !== undefined);
    return { shouldFetchListItems: store === undefined };
  };
