/** The store choice of the app, and the stores near which the customer gets notifications. */
import {
  type subscribeToStoreFailure,
  type subscribeToStoreStart,
  type subscribeToStoreSuccess,
  StoreActionType as Type,
  type unsubscribeFromStoreFailure,
  type unsubscribeFromStoreStart,
  type unsubscribeFromStoreSuccess,
} from '~/sdk/activities/places/storeActions';
import { readEach, stringOr } from '~/sdk/model/reading';
import type { IStore, StoreIngress } from '~/sdk/model/stores';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import { createSelector } from '~/state/createSelector';
import { FORGET_CUSTOMER, type forgetCustomer } from '~/state/signIn/forgetCustomer';
import type { IAppState } from '~/state/state';
import { readIngress, storesOfIngresses } from './ingresses';
import type { J4StoreSelectorData } from './j4Store';
import {
  inStoreRequestMetadataOf,
  reduceStoreChoice,
  type StoreChoice,
  type StoreChoiceAction,
  withoutPending,
} from './storeChoice';

/**
 * Adds what only the app has to the choice that it shares in shape with the shopping tabs.
 * `reduceStoreChoice` is generic and spreads its input, so these extra fields survive the shared
 * actions.
 */
export type StoreState = StoreChoice & {
  /**
   * Ids of stores whose subscription is being turned on or off. The list doesn't tell which of the
   * two is pending.
   */
  readonly storeIdsWaitingForSubscription: readonly string[];
  readonly j4StoreSelectorData?: J4StoreSelectorData | undefined;
  readonly waitingForJ4StoreSelector: boolean;
  /** Whether the last attempt to turn on notifications near stores succeeded. */
  readonly isGeofenceFeatureEnabled?: boolean | undefined;
};

/**
 * The optional fields are left out on purpose: `undefined` means that nothing was fetched, chosen
 * or attempted yet. `FORGET_CUSTOMER` starts from this object too, so a value added here also
 * becomes the value after a change of customer.
 */
const initialState: StoreState = {
  ingresses: [],
  waitingForStoreList: false,
  fetchStoresErrorAllowRetry: true,
  storeIdsWaitingForSelection: [],
  storeIdsWaitingForSubscription: [],
  waitingForJ4StoreSelector: false,
};

/**
 * These two fields are the same ones that `FORGET_CUSTOMER` keeps. Pending ids, errors and search
 * results aren't stored, as no running request would end them after a restart.
 */
export const storedStore: StoredSliceRules<StoreState> = {
  keep: 'own',
  key: 'store',
  fields: ['ingresses', 'savedPostalCode'],
  // Stored data may have any shape, so each entry goes through `readIngress`, which rejects one
  // without a valid store or type. A postal code that isn't a string becomes `undefined`.
  read: ({ ingresses, savedPostalCode }) => ({
    ingresses: readEach(ingresses, readIngress),
    savedPostalCode: stringOr(savedPostalCode, undefined),
  }),
};

/** Returns to the last store that the customer chose manually. The list is fetched again for it. */
export const removeAutoIngressesStart = (lastManualIngress?: StoreIngress) =>
  ({ type: 'REMOVE_AUTO_INGRESSES_START', lastManualIngress }) as const;
/**
 * Pass the same entry as to the start: its store id ends the pending choice, and the entry becomes
 * the whole history. Without an entry the history becomes empty.
 */
export const removeAutoIngressesSuccess = (lastManualIngress?: StoreIngress) =>
  ({ type: 'REMOVE_AUTO_INGRESSES_SUCCESS', lastManualIngress }) as const;
/**
 * Ends the pending choice as well, but empties the history even if an entry is passed. It carries
 * no error, and the reducer clears `setStoreError`.
 */
export const removeAutoIngressesFailure = (lastManualIngress?: StoreIngress) =>
  ({ type: 'REMOVE_AUTO_INGRESSES_FAILURE', lastManualIngress }) as const;

export const subscribeToGeofenceNotificationSuccess = () => ({ type: 'OPT_IN_GEOFENCE_NOTIFICATION' }) as const;
export const subscribeToGeofenceNotificationFailure = () => ({ type: 'OPT_OUT_GEOFENCE_NOTIFICATION' }) as const;

/**
 * Sets the waiting flag, which stays set until the success or the failure is dispatched.
 */
export const fetchJ4StoreSelectorDataStart = () => ({ type: 'FETCH_J4_STORE_SELECTOR_START' }) as const;
export const fetchJ4StoreSelectorDataSuccess = (j4StoreSelectorData: J4StoreSelectorData) =>
  ({ type: 'FETCH_J4_STORE_SELECTOR_SUCCESS', j4StoreSelectorData }) as const;
export const fetchJ4StoreSelectorDataFailure = () => ({ type: 'FETCH_J4_STORE_SELECTOR_FAILURE' }) as const;
/**
 * Replaces the data without a fetch, so it leaves the waiting flag alone.
 */
export const setJ4StoreSelectorStore = (j4StoreSelectorData: J4StoreSelectorData) =>
  ({ type: 'SET_J4_STORE_SELECTOR_STORE', j4StoreSelectorData }) as const;
export const unSetJ4StoreSelectorData = () => ({ type: 'UNSET_J4_STORE_SELECTOR_DATA' }) as const;
/**
 * Changes only the store that list requests send. The history and the pending ids stay as they
 * are. The override has the same field as that of a pending choice, so starting another choice
 * replaces it and ending one clears it.
 */
export const setJ4StoreForMetadataOverride = (store: IStore) =>
  ({ type: 'SET_J4_STORE_FOR_METADATA_OVERRIDE', store }) as const;
export const unSetJ4StoreForMetadataOverride = () => ({ type: 'UNSET_J4_STORE_FOR_METADATA_OVERRIDE' }) as const;

/**
 * The action creators return literal `type` values, so the reducer's `switch` can narrow this
 * union. A `case` for an action that is absent here doesn't compile.
 */
type StoreAction =
  | StoreChoiceAction
  | ReturnType<
      | typeof removeAutoIngressesStart
      | typeof removeAutoIngressesSuccess
      | typeof removeAutoIngressesFailure
      | typeof subscribeToStoreStart
      | typeof subscribeToStoreSuccess
      | typeof subscribeToStoreFailure
      | typeof unsubscribeFromStoreStart
      | typeof unsubscribeFromStoreSuccess
      | typeof unsubscribeFromStoreFailure
      | typeof subscribeToGeofenceNotificationSuccess
      | typeof subscribeToGeofenceNotificationFailure
      | typeof fetchJ4StoreSelectorDataStart
      | typeof fetchJ4StoreSelectorDataSuccess
      | typeof fetchJ4StoreSelectorDataFailure
      | typeof setJ4StoreSelectorStore
      | typeof unSetJ4StoreSelectorData
      | typeof setJ4StoreForMetadataOverride
      | typeof unSetJ4StoreForMetadataOverride
      | typeof forgetCustomer
    >;

/**
 * Handles the actions that only the app has and hands the others to `reduceStoreChoice`, which
 * returns the same object for an action it doesn't know. By then the type is narrowed to
 * `StoreChoiceAction`, so an action added to the union without a `case` here is a compile error.
 */
export function legacyStoreReducer(state = initialState, action: StoreAction): StoreState {
  switch (action.type) {
    case 'REMOVE_AUTO_INGRESSES_START': {
      // Without a manual entry there is no store to fetch the list for, so nothing becomes
      // pending.
      if (!action.lastManualIngress) return state;
      // Two different ids: `id` marks the pending choice, while requests name the store by the id
      // and type in `sourceData`.
      const { id, sourceData } = action.lastManualIngress.store;
      // The history stays unchanged until the success or failure. Until then the override makes
      // requests use the manual store.
      return {
        ...state,
        storeIdsWaitingForSelection: [...state.storeIdsWaitingForSelection, id],
        inStoreRequestMetadataOverride: { storeId: sourceData.id, storeIdType: sourceData.idType },
      };
    }
    case 'REMOVE_AUTO_INGRESSES_SUCCESS': {
      const { lastManualIngress } = action;
      const ingresses = lastManualIngress ? [lastManualIngress] : [];
      // A history of Manual A and Geolocation B with override C becomes just Manual A if A's entry
      // is passed. Without an entry `withoutPending` removes no id, but it still clears the
      // request override.
      return { ...withoutPending(state, lastManualIngress?.store), ingresses };
    }
    case 'REMOVE_AUTO_INGRESSES_FAILURE':
      return { ...withoutPending(state, action.lastManualIngress?.store), setStoreError: undefined, ingresses: [] };

    case Type.SUBSCRIBE_TO_STORE_START:
    case Type.UNSUBSCRIBE_FROM_STORE_START:
      return {
        ...state,
        storeIdsWaitingForSubscription: [...state.storeIdsWaitingForSubscription, action.store.id],
      };
    case Type.SUBSCRIBE_TO_STORE_SUCCESS:
    case Type.UNSUBSCRIBE_FROM_STORE_SUCCESS:
      // The new list replaces the old one and brings the changed `subscribedForGeofencing` flags,
      // from which `savedStoresSelector` gets its result.
      return { ...withoutSubscription(state, action.store), storeList: action.storeList };
    case Type.SUBSCRIBE_TO_STORE_FAILURE:
    case Type.UNSUBSCRIBE_FROM_STORE_FAILURE:
      // The store list stays as it was, so the store keeps its former flag.
      return withoutSubscription(state, action.store);
    case 'OPT_IN_GEOFENCE_NOTIFICATION':
      return { ...state, isGeofenceFeatureEnabled: true };
    case 'OPT_OUT_GEOFENCE_NOTIFICATION':
      return { ...state, isGeofenceFeatureEnabled: false };

    case 'FETCH_J4_STORE_SELECTOR_START':
      return { ...state, waitingForJ4StoreSelector: true };
    case 'FETCH_J4_STORE_SELECTOR_SUCCESS':
      return { ...state, waitingForJ4StoreSelector: false, j4StoreSelectorData: action.j4StoreSelectorData };
    case 'FETCH_J4_STORE_SELECTOR_FAILURE':
      // Data from an earlier fetch or choice is kept.
      return { ...state, waitingForJ4StoreSelector: false };
    case 'SET_J4_STORE_SELECTOR_STORE':
      return { ...state, j4StoreSelectorData: action.j4StoreSelectorData };
    case 'UNSET_J4_STORE_SELECTOR_DATA':
      return { ...state, j4StoreSelectorData: undefined };
    case 'SET_J4_STORE_FOR_METADATA_OVERRIDE':
      return { ...state, inStoreRequestMetadataOverride: inStoreRequestMetadataOf(action.store) };
    case 'UNSET_J4_STORE_FOR_METADATA_OVERRIDE':
      return { ...state, inStoreRequestMetadataOverride: undefined };

    // Starting from `initialState` means that a field is forgotten unless it is named here. A new
    // field with personal data is therefore dropped by default.
    case FORGET_CUSTOMER:
      // Keep store and postal code: they belong to where the device is used. Addresses are personal.
      return { ...initialState, ingresses: state.ingresses, savedPostalCode: state.savedPostalCode };
    default:
      return reduceStoreChoice(state, action);
  }
}

/**
 * Removes every occurrence of the id: with A, B, A pending, the first answer for A leaves only B.
 */
const withoutSubscription = (state: StoreState, store: IStore): StoreState => ({
  ...state,
  storeIdsWaitingForSubscription: state.storeIdsWaitingForSubscription.filter((id) => id !== store.id),
});

/**
 * `undefined` until a search has succeeded, which is why the selectors derived from it default to
 * an empty list.
 */
export const availableStoresSelector = (state: IAppState) => state.store.storeList;
export const fetchStoresErrorSelector = (state: IAppState) => state.store.fetchStoresError;
export const fetchStoresErrorAllowRetrySelector = (state: IAppState) => state.store.fetchStoresErrorAllowRetry;
export const setStoreErrorSelector = (state: IAppState) => state.store.setStoreError;
export const waitingForStoreListSelector = (state: IAppState) => state.store.waitingForStoreList;
export const storeIdsWaitingForSelectionSelector = (state: IAppState) => state.store.storeIdsWaitingForSelection;
export const storeIdsWaitingForSubscriptionSelector = (state: IAppState) => state.store.storeIdsWaitingForSubscription;
export const savedPostalCodeSelector = (state: IAppState) => state.store.savedPostalCode;
/**
 * `undefined` means that no attempt was made yet, which differs from `false` after a failed one.
 */
export const isGeofenceFeatureEnabledSelector = (state: IAppState) => state.store.isGeofenceFeatureEnabled;
export const j4StoreSelectorDataSelector = (state: IAppState) => state.store.j4StoreSelectorData;
export const waitingForJ4StoreSelectorSelector = (state: IAppState) => state.store.waitingForJ4StoreSelector;

/** The stores near which the customer gets notifications. */
export const savedStoresSelector = createSelector([availableStoresSelector], (stores = []) =>
  stores.filter(({ subscribedForGeofencing }) => subscribedForGeofencing),
);

/** All stores, saved ones first. */
export const availableStoresViewDataSelector = createSelector(
  [availableStoresSelector, savedStoresSelector],
  (stores = [], saved) => [...saved, ...stores.filter(({ subscribedForGeofencing }) => !subscribedForGeofencing)],
);

/**
 * Forgotten when another customer signs in, unlike the saved postal code.
 */
export const customerLocationSelector = (state: IAppState) => state.store.customerLocation;

/** The stores in the app's own history, not in that of a shopping tab. */
export const getStoresFromIngresses = (state: IAppState): readonly IStore[] => storesOfIngresses(state.store.ingresses);
