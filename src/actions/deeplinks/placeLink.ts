import { setStoreForInStoreView } from '~/actions/stores/chooseStore';
import type { AppThunk } from '~/actions/thunk';
import { IngressType } from '~/sdk/model/stores';
import { EVENT } from '~/state/metrics/events';
import type { DeepLinkResult } from './handleDeeplink';

/**
 * Selects the store that a link names, so that the list follows its aisles. Notifications near a store contain such
 * links.
 */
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
