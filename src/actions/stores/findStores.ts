/** Looks for stores: around the device, around the customer's default address, or in the area of a postal code. */
import { wasIgnored } from '~/actions/fetch/rejection';
import { endEvent } from '~/actions/metrics/tellOutcome';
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
import { failureText } from '~/state/failureText';
import { EVENT } from '~/state/metrics/events';
import { appChoice, type ChoiceSide } from './choiceSide';
import { locateSoon } from './position';

type Search = {
  readonly getSubscribedStores: boolean;
  readonly postalCode?: string | undefined;
  onFound(found: Found): void;
  /** Hears the failure's own text. */
  onFailure?(text: string): void;
};
type Found = {
  readonly stores: readonly IStore[];
  readonly customerLocation?: CustomerLocation | undefined;
  /** What the search itself brought, without the stores that were known before. */
  readonly count: number;
};

/** By the postal code that is saved, or else by where the customer is and lives. */
export const fetchStoresList =
  (getSubscribedStores: boolean, side: ChoiceSide = appChoice): AppThunk<Promise<void>> =>
  async (dispatch, getState, services) => {
    const postalCode = side.choice(getState())?.savedPostalCode;
    const event = side.startEvent(services, EVENT.FETCH_STORES);
    const onFound = ({ stores, customerLocation }: Found) => {
      if (customerLocation?.postalCode) dispatch(side.address(setCustomerLocation(customerLocation)));
      dispatch(side.address(fetchStoresListSuccess(stores)));
      const { storeCount, subscribedStoresCount } = fetchStoreCount(stores);
      const facts = { isDefaultAddressAvailable: Boolean(customerLocation), isPostalCodeEntered: Boolean(postalCode) };
      endEvent(event.addGeofenceStores(storeCount, subscribedStoresCount).addRawData(facts));
    };
    const onFailure = (text: string) => endEvent(event, text);
    await dispatch(findStores(side, { getSubscribedStores, postalCode, onFound, onFailure }));
  };

/** Saves the postal code if there are stores. */
export const changePostalCode =
  (postalCode: string, getSubscribedStores: boolean, side: ChoiceSide = appChoice): AppThunk<Promise<void>> =>
  (dispatch) =>
    dispatch(
      findStores(side, {
        getSubscribedStores,
        postalCode,
        onFound({ stores, count }) {
          if (stores.length > 0 && count > 0) {
            dispatch(side.address(setPostalCode(postalCode)));
            dispatch(side.address(fetchStoresListSuccess(stores)));
          } else {
            const message = getLocalizationManager().getLocalizedStrings('nsl_noStoresIn', { postalCode });
            dispatch(side.address(fetchStoresListFailure(new Error(message), false)));
          }
        },
      }),
    );

/** From now on the customer's place counts again. */
export const resetPostalCode = (): AppThunk<Promise<void>> => (dispatch) =>
  dispatch(
    findStores(appChoice, {
      getSubscribedStores: false,
      onFound({ stores, customerLocation }) {
        if (customerLocation?.postalCode) dispatch(setCustomerLocation(customerLocation));
        dispatch(unsetPostalCode());
        dispatch(fetchStoresListSuccess(stores));
      },
    }),
  );

/** Of the searches for one choice only the newest counts, also when it fails. */
const findStores =
  (side: ChoiceSide, { onFound, onFailure, ...search }: Search): AppThunk<Promise<void>> =>
  async (dispatch, _, { storeService }) => {
    dispatch(side.address(fetchStoresListStart()));
    const isNewest = storeService.startSearch(side.name);
    const found = await dispatch(askForStores(side, search)).catch((error: unknown) => {
      if (!isNewest()) return;
      dispatch(side.address(fetchStoresListFailure(wasIgnored(error) ? undefined : errorForPeople(error))));
      onFailure?.(failureText(error) ?? '');
    });
    if (found && isNewest()) onFound(found);
  };

function errorForPeople(error: unknown): Error {
  const { POOR_CONNECTION_PLEASE_TRY_AGAIN, NO_STORES_MESSAGE } = getLocalizedConstants();
  const isOffline = failureText(error) === STATUS.NETWORK_FAILURE.text;
  return new Error(isOffline ? POOR_CONNECTION_PLEASE_TRY_AGAIN : NO_STORES_MESSAGE);
}

const askForStores =
  (
    side: ChoiceSide,
    { getSubscribedStores, postalCode }: Pick<Search, 'getSubscribedStores' | 'postalCode'>,
  ): AppThunk<Promise<Found>> =>
  async (dispatch, getState, { storeService, locationService }) => {
    const selectedStore = side.selectedStore(getState());
    const visited = side.visitedStores(getState());
    const permission = locationService.checkLocationPermission();
    const isAllowed = await (side.mustKnowPermission ? permission : permission.catch(() => false));
    const position = isAllowed ? await dispatch(locateSoon()) : undefined;

    let found: readonly IStore[];
    let customerLocation: CustomerLocation | undefined;
    if (postalCode) {
      found = await storeService.getStoresByPostalCode(postalCode, getSubscribedStores);
    } else {
      const near = storeService.getStoresFromCurrentLocation(getSubscribedStores, position ?? null);
      const [there, [atHome, home]] = await Promise.all([near, storeService.getStoresFromOrbelPostalCode()]);
      found = reduceStoreList([there, atHome]);
      customerLocation = home;
    }
    const stores = toStoreList({ found, postalCode, position, selectedStore, visited }).filter(side.shows);
    return { stores, customerLocation, count: found.length };
  };
