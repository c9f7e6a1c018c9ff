/** Selects the store where the customer shops, or deselects it. */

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

/** Selects the store once the list has loaded with its aisles. `callback` receives the error, if any. */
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

/**
 * First half of a selection: reads the list for the store. Resolves to the error, if any, after writing it to the
 * state.
 */
export const tryStoreForInStoreView =
  (
    store: IStore,
    ingressType: IngressType = IngressType.Manual,
    scope: StoreScope = appScope,
  ): AppThunk<Promise<Error | undefined>> =>
  async (dispatch, getState, services) => {
    const facts = { inStoreIngressType: ingressType, brand: store.brandId, address: store.address.streetAddress };
    const event = scope.startEvent(services, EVENT.SELECT_STORE_IN_STORE, store).addRawData(facts);
    dispatch(scope.toScopedAction(setStoreForInStoreViewStart(store)));
    const place = inStoreRequestMetadataOf(store);
    const read = onFetchAllItemsOverridePoller(true, undefined, scope.readOptions(getState()), place);
    // End the attempt if the read rejects, too: until then, every fetch is for the new store.
    const { status } = await dispatch(read).catch(() => ({ status: ListStatus.Failure }));
    if (status === ListStatus.Success) {
      dispatch(scope.toScopedAction(setStoreForInStoreViewEnd(store)));
      endEvent(event);
      return undefined;
    }
    const error = new Error(getLocalizedConstants().UNABLE_TO_LOAD_IN_STORE_VIEW);
    dispatch(scope.toScopedAction(setStoreForInStoreViewFailure(error, store, ingressType)));
    endEvent(event, error.message);
    return error;
  };

/** Second half of a selection: makes this the store where the customer shops. */
export const commitStoreForInStoreView =
  (store: IStore, ingressType: IngressType = IngressType.Manual, scope: StoreScope = appScope): AppThunk =>
  (dispatch, _, { clock }) => {
    dispatch(scope.toScopedAction(setStoreForInStoreViewSuccess(store, clock.now(), ingressType)));
  };

/** Keeps the list as it is until the next read. */
export const unsetStoreForInStoreView =
  (scope: StoreScope = appScope): AppThunk =>
  (dispatch, getState, services) => {
    const last = getMostRecentIngress(scope.ingresses(getState()));
    const choice = last?.manualOverride ? { ...last.manualOverride, type: IngressType.Manual } : last;
    const event = scope.startEvent(services, EVENT.UNSELECT_STORE_IN_STORE, choice?.store);
    if (choice) {
      // Dashboards expect a negative time.
      const dwellTime = choice.dateTime - services.clock.now();
      event.addRawData({ inStoreIngressType: choice.type, dwellTime });
    }
    dispatch(scope.toScopedAction(unsetStoreForInStoreViewStart()));
    dispatch(scope.toScopedAction(unsetStoreForInStoreViewSuccess()));
    endEvent(event);
  };

/** Turns off the sections by category: in a store, the list follows its aisles. */
export const postStoreSelectionForInStore =
  (scope: StoreScope = appScope): AppThunk =>
  (dispatch, getState) => {
    if (isGroupByCategorySelector(getState())) dispatch(scope.toggleCategoryView());
  };
