/** Finds stores near the device, near the customer's default address, or in the area of a postal code. */
import { wasIgnored } from '~/actions/fetch/rejection';
import { endEvent } from '~/actions/metrics/recordOutcome';
import type { AppThunk } from '~/actions/thunk';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import {
  fetchStoresListFailure,
  fetchStoresListStart,
  fetchStoresListSuccess,
  setCustomerLocation,
  setPostalCode,
  unsetPostalCode,
} from '~/sdk/activities/places/storeActions';
import { fetchStoreCount, reduceStoreList, toStoreList } from '~/sdk/activities/places/storeList';
import { STATUS } from '~/sdk/http/status';
import type { CustomerLocation, IStore } from '~/sdk/model/stores';
import { ACTIVITY_IGNORED } from '~/sdk/queue/failure';
import { createSameCustomerCheck } from '~/state/auth';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import { tryLocate } from './position';
import { appScope, type StoreScope } from './storeScope';

type Search = {
  readonly getSubscribedStores: boolean;
  readonly postalCode?: string | undefined;
  onFound(found: SearchResult): void;
  /** Receives the original message, not the one for the customer. */
  onFailure?(message: string): void;
};
type SearchResult = {
  readonly stores: readonly IStore[];
  readonly customerLocation?: CustomerLocation | undefined;
  /** Whether the search itself has found any. `stores` can also contain saved and visited ones from elsewhere. */
  readonly hasMatches: boolean;
};

/** Searches near the saved postal code, or else near the device and the customer's default address. */
export const fetchStoresList =
  (getSubscribedStores: boolean, scope: StoreScope = appScope): AppThunk<Promise<void>> =>
  async (dispatch, getState, services) => {
    const postalCode = scope.choice(getState())?.savedPostalCode;
    const event = scope.startEvent(services, EVENT.FETCH_STORES);
    const onFound = ({ stores, customerLocation }: SearchResult) => {
      if (customerLocation?.postalCode) dispatch(scope.toScopedAction(setCustomerLocation(customerLocation)));
      dispatch(scope.toScopedAction(fetchStoresListSuccess(stores)));
      const { storeCount, subscribedStoresCount } = fetchStoreCount(stores);
      const facts = { isDefaultAddressAvailable: Boolean(customerLocation), isPostalCodeEntered: Boolean(postalCode) };
      endEvent(event.addGeofenceStores(storeCount, subscribedStoresCount).addRawData(facts));
    };
    const onFailure = (message: string) => endEvent(event, message);
    await dispatch(findStores(scope, { getSubscribedStores, postalCode, onFound, onFailure }));
  };

/** Searches near the postal code, and saves it if there are stores. */
export const changePostalCode =
  (postalCode: string, getSubscribedStores: boolean, scope: StoreScope = appScope): AppThunk<Promise<void>> =>
  (dispatch) =>
    dispatch(
      findStores(scope, {
        getSubscribedStores,
        postalCode,
        onFound({ stores, hasMatches }) {
          if (stores.length > 0 && hasMatches) {
            dispatch(scope.toScopedAction(setPostalCode(postalCode)));
            dispatch(scope.toScopedAction(fetchStoresListSuccess(stores)));
          } else {
            const message = getLocalizationManager().getLocalizedStrings('nsl_noStoresIn', { postalCode });
            dispatch(scope.toScopedAction(fetchStoresListFailure(new Error(message), false)));
          }
        },
      }),
    );

/** Removes the saved postal code, and searches near the device and the customer's default address again. */
export const resetPostalCode = (): AppThunk<Promise<void>> => (dispatch) =>
  dispatch(
    findStores(appScope, {
      getSubscribedStores: false,
      onFound({ stores, customerLocation }) {
        if (customerLocation?.postalCode) dispatch(setCustomerLocation(customerLocation));
        dispatch(unsetPostalCode());
        dispatch(fetchStoresListSuccess(stores));
      },
    }),
  );

/** Ignores the result or failure of a search once a newer one of the same scope has started. */
const findStores =
  (scope: StoreScope, { onFound, onFailure, ...search }: Search): AppThunk<Promise<void>> =>
  async (dispatch, _, { storeService }) => {
    dispatch(scope.toScopedAction(fetchStoresListStart()));
    const isNewest = storeService.startSearch(scope.name);
    const found = await dispatch(requestStores(scope, search)).catch((error: unknown) => {
      if (!isNewest()) return;
      dispatch(scope.toScopedAction(fetchStoresListFailure(wasIgnored(error) ? undefined : toUserFacingError(error))));
      onFailure?.(getFailureMessage(error) ?? '');
    });
    if (found && isNewest()) onFound(found);
  };

function toUserFacingError(error: unknown): Error {
  const { POOR_CONNECTION_PLEASE_TRY_AGAIN, NO_STORES_MESSAGE } = getLocalizedConstants();
  const isOffline = getFailureMessage(error) === STATUS.NETWORK_FAILURE.text;
  return new Error(isOffline ? POOR_CONNECTION_PLEASE_TRY_AGAIN : NO_STORES_MESSAGE);
}

const requestStores =
  (
    scope: StoreScope,
    { getSubscribedStores, postalCode }: Pick<Search, 'getSubscribedStores' | 'postalCode'>,
  ): AppThunk<Promise<SearchResult>> =>
  async (dispatch, getState, { storeService }) => {
    const isSameCustomer = createSameCustomerCheck(getState);
    const selectedStore = scope.selectedStore(getState());
    const visited = scope.visitedStores(getState());
    const position = (await dispatch(canLocate(scope))) ? await dispatch(tryLocate()) : undefined;
    if (!isSameCustomer()) throw new Error(ACTIVITY_IGNORED);

    let found: readonly IStore[];
    let matches: readonly IStore[] | undefined;
    let customerLocation: CustomerLocation | undefined;
    if (postalCode) {
      found = await storeService.getStoresByPostalCode(postalCode, getSubscribedStores);
      // The service adds all saved stores, wherever they are. If there are no others, search without them.
      const isSavedOnly = found.length > 0 && found.every(({ subscribedForGeofencing }) => subscribedForGeofencing);
      if (getSubscribedStores && isSavedOnly) matches = await storeService.getStoresByPostalCode(postalCode, false);
    } else {
      const search = storeService.getStoresFromCurrentLocation(getSubscribedStores, position ?? null);
      const [nearDevice, [nearHome, homeLocation]] = await Promise.all([
        search,
        storeService.getStoresFromOrbelPostalCode(),
      ]);
      found = reduceStoreList([nearDevice, nearHome]);
      customerLocation = homeLocation;
    }
    const stores = toStoreList({ found, postalCode, position, selectedStore, visited }).filter(scope.shows);
    return { stores, customerLocation, hasMatches: (matches ?? found).length > 0 };
  };

const canLocate =
  ({ mustKnowPermission }: StoreScope): AppThunk<Promise<boolean>> =>
  async (_, __, { applicationContext, locationService }) => {
    try {
      applicationContext.getLocationModule();
    } catch {
      // The host has no such module, so there is no permission to check.
      return false;
    }
    const permission = locationService.checkLocationPermission();
    return mustKnowPermission ? permission : permission.catch(() => false);
  };
