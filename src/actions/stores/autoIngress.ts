/** Selects a store automatically: the one where the customer is, or the one named by a link. */
import { onFetchAllItemsOverridePoller } from '~/actions/fetch/fetchAllItems';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { retry } from '~/sdk/http/timing';
import { ListStatus } from '~/sdk/model/enumerations';
import { IngressType, type IStore } from '~/sdk/model/stores';
import { ingressesSelector } from '~/selectors/stores/selectedStore';
import { isStoreSelectableForInStoreView } from '~/state/stores/eligibility';
import { isLocationInStoreRange } from '~/state/stores/position';
import { removeAutoIngressesFailure, removeAutoIngressesStart, removeAutoIngressesSuccess } from '~/state/stores/store';
import { setStoreForInStoreView } from './chooseStore';
import { locate } from './position';

const ATTEMPTS = 3;

/**
 * Selects the store where the customer is, or the linked one. Without either, goes back to the last store that the
 * customer chose.
 */
export const tryAutoIngress =
  (linkedStoreId?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState, { storeService }) => {
    const hadAutoIngress = ingressesSelector(getState()).some(({ type }) => type !== IngressType.Manual);
    const isTestCustomer = featureStore().isTreskPlenoraTestCustomerSelector(getState());
    const here = await dispatch(findStoreAtPosition(isTestCustomer));
    if (here) return dispatch(setStoreForInStoreView(here, IngressType.Geolocation));
    const [linked] = linkedStoreId ? await storeService.getStoreInfo([linkedStoreId]) : [];
    if (linked && isStoreSelectableForInStoreView(linked, isTestCustomer)) {
      return dispatch(setStoreForInStoreView(linked, IngressType.DeepLink));
    }
    if (hadAutoIngress) await dispatch(removeAutoIngresses());
  };

/** Finds the store where the customer is. Rejects only if the permission check does. */
const findStoreAtPosition =
  (isTestCustomer: boolean): AppThunk<Promise<IStore | undefined>> =>
  async (dispatch, getState, { storeService, locationService }) => {
    if (!featureStore().isTreskGeolocationAutoIngressEnabledSelector(getState())) return undefined;
    if (!(await locationService.checkLocationPermission())) return undefined;
    try {
      const position = await retry(
        (number) => dispatch(locate(number === 1 ? 3_000 : 5_000)),
        (_, number) => number < ATTEMPTS,
        async () => {},
      );
      const stores = await storeService.getStoresFromCurrentLocation(false, position);
      return stores.find(
        (store) => isLocationInStoreRange(position, store) && isStoreSelectableForInStoreView(store, isTestCustomer),
      );
    } catch {
      return undefined;
    }
  };

export const removeAutoIngresses = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const manualIngress = ingressesSelector(getState()).find(({ type }) => type === IngressType.Manual);
  if (!manualIngress) {
    dispatch(removeAutoIngressesSuccess());
    return;
  }
  dispatch(removeAutoIngressesStart(manualIngress));
  const { status } = await dispatch(onFetchAllItemsOverridePoller(true)).catch(() => ({ status: ListStatus.Failure }));
  dispatch(
    status === ListStatus.Success
      ? removeAutoIngressesSuccess(manualIngress)
      : removeAutoIngressesFailure(manualIngress),
  );
};
