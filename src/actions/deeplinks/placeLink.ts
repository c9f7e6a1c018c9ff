import { setStoreForInStoreView } from '~/actions/stores/chooseStore';
import type { AppThunk } from '~/actions/thunk';
import { IngressType } from '~/sdk/model/stores';
import { ingressesSelector } from '~/selectors/stores/selectedStore';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { getMostRecentIngress } from '~/state/stores/ingresses';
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
  async (dispatch, getState, { storeService, kova }) => {
    const previousChoice = getCustomersChoice(getState());
    const [store] = await storeService.getStoreInfo([placeId]);
    // After a slow response the page is open already. A store that the customer has chosen there takes precedence.
    const choice = getCustomersChoice(getState());
    if (choice && choice !== previousChoice) return { shouldFetchListItems: true };
    const counter = kova.start(counterName, startTime);
    if (store) await dispatch(setStoreForInStoreView(store, IngressType.DeepLink));
    counter.recordStatus(store !== undefined);
    return { shouldFetchListItems: store === undefined };
  };

/** `undefined` if the selected store comes from a link or from the customer's position. */
function getCustomersChoice(state: IAppState) {
  const last = getMostRecentIngress(ingressesSelector(state));
  return last?.type === IngressType.Manual ? last : last?.manualOverride;
}
