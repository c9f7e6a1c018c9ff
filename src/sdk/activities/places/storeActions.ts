/** Actions that report the progress of store operations. The app's stores slice handles them. */
import type { CustomerLocation, IStore } from '~/sdk/model/stores';

export const StoreActionType = {
  SUBSCRIBE_TO_STORE_START: 'SUBSCRIBE_TO_STORE_START',
  SUBSCRIBE_TO_STORE_SUCCESS: 'SUBSCRIBE_TO_STORE_SUCCESS',
  SUBSCRIBE_TO_STORE_FAILURE: 'SUBSCRIBE_TO_STORE_FAILURE',
  UNSUBSCRIBE_FROM_STORE_START: 'UNSUBSCRIBE_FROM_STORE_START',
  UNSUBSCRIBE_FROM_STORE_SUCCESS: 'UNSUBSCRIBE_FROM_STORE_SUCCESS',
  UNSUBSCRIBE_FROM_STORE_FAILURE: 'UNSUBSCRIBE_FROM_STORE_FAILURE',
  FETCH_STORES_LIST_START: 'FETCH_STORES_LIST_START',
  FETCH_STORES_LIST_SUCCESS: 'FETCH_STORES_LIST_SUCCESS',
  FETCH_STORES_LIST_FAILURE: 'FETCH_STORES_LIST_FAILURE',
  SET_CUSTOMER_LOCATION: 'SET_CUSTOMER_LOCATION',
  SET_STORE_FOR_IN_STORE_VIEW_START: 'SET_STORE_FOR_IN_STORE_VIEW_START',
  SET_STORE_FOR_IN_STORE_VIEW_SUCCESS: 'SET_STORE_FOR_IN_STORE_VIEW_SUCCESS',
  SET_STORE_FOR_IN_STORE_VIEW_FAILURE: 'SET_STORE_FOR_IN_STORE_VIEW_FAILURE',
  UNSET_STORE_FOR_IN_STORE_VIEW_START: 'UNSET_STORE_FOR_IN_STORE_VIEW_START',
  UNSET_STORE_FOR_IN_STORE_VIEW_SUCCESS: 'UNSET_STORE_FOR_IN_STORE_VIEW_SUCCESS',
  UNSET_STORE_FOR_IN_STORE_VIEW_FAILURE: 'UNSET_STORE_FOR_IN_STORE_VIEW_FAILURE',
  SET_POSTAL_CODE: 'SET_POSTAL_CODE',
  UNSET_POSTAL_CODE: 'UNSET_POSTAL_CODE',
} as const;
const Type = StoreActionType;

type Stores = readonly IStore[];

export const subscribeToStoreStart = (store: IStore) => ({ type: Type.SUBSCRIBE_TO_STORE_START, store });
export const subscribeToStoreSuccess = (
  store: IStore,
  storeList: Stores | undefined,
  storeCount: number,
  subscribedStoreCount: number,
) => ({ type: Type.SUBSCRIBE_TO_STORE_SUCCESS, store, storeList, storeCount, subscribedStoreCount });
export const subscribeToStoreFailure = (error: Error, store: IStore) => ({
  type: Type.SUBSCRIBE_TO_STORE_FAILURE,
  error,
  store,
});

export const unsubscribeFromStoreStart = (store: IStore) => ({ type: Type.UNSUBSCRIBE_FROM_STORE_START, store });
export const unsubscribeFromStoreSuccess = (
  store: IStore,
  storeList: Stores | undefined,
  storeCount: number,
  subscribedStoreCount: number,
) => ({ type: Type.UNSUBSCRIBE_FROM_STORE_SUCCESS, store, storeList, storeCount, subscribedStoreCount });
export const unsubscribeFromStoreFailure = (error: Error, store: IStore) => ({
  type: Type.UNSUBSCRIBE_FROM_STORE_FAILURE,
  error,
  store,
});

/** The same steps for subscribing and unsubscribing. */
export const subscribing = {
  isSubscribed: true,
  start: subscribeToStoreStart,
  success: subscribeToStoreSuccess,
  failure: subscribeToStoreFailure,
} as const;
export const unsubscribing = {
  isSubscribed: false,
  start: unsubscribeFromStoreStart,
  success: unsubscribeFromStoreSuccess,
  failure: unsubscribeFromStoreFailure,
} as const;

export const fetchStoresListStart = () => ({ type: Type.FETCH_STORES_LIST_START });
export const fetchStoresListSuccess = (storeList: Stores) => ({ type: Type.FETCH_STORES_LIST_SUCCESS, storeList });
/** Without `error`, the search was canceled. */
export const fetchStoresListFailure = (error?: Error, errorAllowRetry = true) => ({
  type: Type.FETCH_STORES_LIST_FAILURE,
  error,
  errorAllowRetry,
});

export const setCustomerLocation = (customerLocation: CustomerLocation) => ({
  type: Type.SET_CUSTOMER_LOCATION,
  customerLocation,
});
export const setPostalCode = (postalCode: string) => ({ type: Type.SET_POSTAL_CODE, postalCode });
export const unsetPostalCode = () => ({ type: Type.UNSET_POSTAL_CODE });
