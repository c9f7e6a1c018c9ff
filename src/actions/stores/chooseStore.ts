/** The customer says in which store they shop, or that they no longer do. */

import { onFetchAllItemsOverridePoller } from '~/actions/fetch/fetchAllItems';
import { endEvent } from '~/actions/metrics/recordOutcome';
import type { AppThunk } from '~/actions/thunk';
import { getLocalizedConstants } from '~/resources/constants';
import { ListStatus } from '~/sdk/model/enumerations';
import { IngressType, type IStore } from '~/sdk/model/stores';
import { isGroupByCategorySelector } from '~/selectors/preferences';
import { EVENT } from '~/state/metrics/events';
import { getMostRecentIngress } from '~/state/stores/ingresses';
import {
  inStoreRequestMetadataOf,
  setStoreForInStoreViewEnd,
  setStoreForInStoreViewFailure,
  setStoreForInStoreViewStart,
  setStoreForInStoreViewSuccess,
  unsetStoreForInStoreViewStart,
  unsetStoreForInStoreViewSuccess,
} from '~/state/stores/storeChoice';
import { appScope, type StoreScope } from './storeScope';

/** The choice counts once the list has come with the store's aisles. The callback hears the error, if there was one. */
export const setStoreForInStoreView =
  (
    store: IStore,
    ingressType: IngressType = IngressType.Manual,
    callback?: (error?: Error) => void,
    scope: StoreScope = appScope,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const error = await dispatch(tryStoreForInStoreView(store, ingressType, scope));
    if (!error) dispatch(commitStoreForInStoreView(store, ingressType, scope));
    callback?.(error);
  };

/** The first half of a choice: reads the list for the store. Returns what hinders, and writes it down. */
export const tryStoreForInStoreView =
  (
    store: IStore,
    ingressType: IngressType = IngressType.Manual,
    scope: StoreScope = appScope,
  ): AppThunk<Promise<Error | undefined>> =>
  async (dispatch, getState, services) => {
    const facts = { inStoreIngressType: ingressType, brand: store.brandId, address: store.address.streetAddress };
    const event = scope.startEvent(services, EVENT.SELECT_STORE_IN_STORE, store).addRawData(facts);
    dispatch(scope.address(setStoreForInStoreViewStart(store)));
    const place = inStoreRequestMetadataOf(store);
    const read = onFetchAllItemsOverridePoller(true, undefined, scope.readOptions(getState()), place);
    // Whatever goes wrong, the choice must end: until then every fetch is for the new store.
    const { status } = await dispatch(read).catch(() => ({ status: ListStatus.Failure }));
    if (status === ListStatus.Success) {
      dispatch(scope.address(setStoreForInStoreViewEnd(store)));
      endEvent(event);
      return undefined;
    }
    const error = new Error(getLocalizedConstants().UNABLE_TO_LOAD_IN_STORE_VIEW);
    dispatch(scope.address(setStoreForInStoreViewFailure(error, store, ingressType)));
    endEvent(event, error.message);
    return error;
  };

/** The second half: from now on the customer shops there. */
export const commitStoreForInStoreView =
  (store: IStore, ingressType: IngressType = IngressType.Manual, scope: StoreScope = appScope): AppThunk =>
  (dispatch, _, { clock }) => {
    dispatch(scope.address(setStoreForInStoreViewSuccess(store, clock.now(), ingressType)));
  };

/** The list stays as it is until it is read again. */
export const unsetStoreForInStoreView =
  (scope: StoreScope = appScope): AppThunk =>
  (dispatch, getState, services) => {
    const last = getMostRecentIngress(scope.ingresses(getState()));
    const choice = last?.manualOverride ? { ...last.manualOverride, type: IngressType.Manual } : last;
    const event = scope.startEvent(services, EVENT.UNSELECT_STORE_IN_STORE, choice?.store);
    if (choice) {
      // The dashboards know this time as a negative one.
      const dwellTime = choice.dateTime - services.clock.now();
      event.addRawData({ inStoreIngressType: choice.type, dwellTime });
    }
    dispatch(scope.address(unsetStoreForInStoreViewStart()));
    dispatch(scope.address(unsetStoreForInStoreViewSuccess()));
    endEvent(event);
  };

/** Whoever walks through a store follows its aisles: sections by category give way to them. */
export const postStoreSelectionForInStore =
  (scope: StoreScope = appScope): AppThunk =>
  (dispatch, getState) => {
    if (isGroupByCategorySelector(getState())) dispatch(scope.toggleCategoryView());
  };
