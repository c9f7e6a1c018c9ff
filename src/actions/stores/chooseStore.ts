/** The customer says in which store they shop, or that they no longer do. */

import { onFetchAllItemsOverridePoller } from '~/actions/fetch/fetchAllItems';
import type { AppThunk } from '~/actions/thunk';
import { getLocalizedConstants } from '~/resources/constants';
import { ListStatus } from '~/sdk/model/enumerations';
import { IngressType, type IStore } from '~/sdk/model/stores';
import { ingressesSelector } from '~/selectors/stores/selectedStore';
import { EVENT } from '~/state/metrics/events';
import { getMostRecentIngress } from '~/state/stores/ingresses';
import {
  setStoreForInStoreViewFailure,
  setStoreForInStoreViewStart,
  setStoreForInStoreViewSuccess,
  unsetStoreForInStoreViewStart,
  unsetStoreForInStoreViewSuccess,
} from '~/state/stores/storeChoice';

/** The choice counts once the list has come with the store's aisles. The callback hears the error, if there was one. */
export const setStoreForInStoreView =
  (
    store: IStore,
    ingressType: IngressType = IngressType.Manual,
    callback?: (error?: Error) => void,
  ): AppThunk<Promise<void>> =>
  async (dispatch, _, { metrics, clock }) => {
    const facts = { inStoreIngressType: ingressType, brand: store.brandId, address: store.address.streetAddress };
    const event = metrics.startLogQuarn(EVENT.SELECT_STORE_IN_STORE).addPlace(store).addRawData(facts);
    dispatch(setStoreForInStoreViewStart(store));
    // Whatever goes wrong, the choice must end: until then every fetch is for the new store.
    const failed = () => ({ status: ListStatus.Failure });
    const { status } = await dispatch(onFetchAllItemsOverridePoller(true)).catch(failed);
    if (status === ListStatus.Success) {
      dispatch(setStoreForInStoreViewSuccess(store, clock.now(), ingressType));
      callback?.();
      event.recordSuccess();
    } else {
      const error = new Error(getLocalizedConstants().UNABLE_TO_LOAD_IN_STORE_VIEW);
      dispatch(setStoreForInStoreViewFailure(error, store, ingressType));
      callback?.(error);
      event.recordFailure(error.message);
    }
  };

/** The list stays as it is until it is read again. */
export const unsetStoreForInStoreView =
  (): AppThunk =>
  (dispatch, getState, { metrics, clock }) => {
    const event = metrics.startLogQuarn(EVENT.UNSELECT_STORE_IN_STORE);
    const last = getMostRecentIngress(ingressesSelector(getState()));
    if (last) {
      const { store, dateTime, type } = last.manualOverride
        ? { ...last.manualOverride, type: IngressType.Manual }
        : last;
      // The dashboards know this time as a negative one.
      event.addPlace(store).addRawData({ inStoreIngressType: type, dwellTime: dateTime - clock.now() });
    }
    dispatch(unsetStoreForInStoreViewStart());
    dispatch(unsetStoreForInStoreViewSuccess());
    event.recordSuccess();
  };
