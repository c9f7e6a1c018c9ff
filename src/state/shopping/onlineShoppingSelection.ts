/** The app's choice of how and where to shop online. Shopping tabs have their own: see `storeSelections.ts`. */
import { stringOr } from '~/sdk/model/reading';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import { FORGET_CUSTOMER, type forgetCustomer } from '~/state/signIn/forgetCustomer';
import type { IAppState } from '~/state/state';
import type { IOrbelData, IOrbelDestination } from './orbelData';
import { type ChosenPlace, readStoredPlace, withoutStalePlace } from './places';

export type OnlineShoppingSelectionState = ChosenPlace & {
  /** Can be set without a shopping mode. */
  readonly brandId?: string | undefined;
  readonly orbelData?: IOrbelData | undefined;
  readonly orbelDestination?: IOrbelDestination | undefined;
  /** Stays `true` after a canceled fetch. */
  readonly fetchOrbelDataStarted?: boolean | undefined;
  readonly fetchOrbelDataFailed?: boolean | undefined;
  /** `true` if the customer's location at the marketplace differs from the one shown, or isn't confirmed. */
  readonly fetchOrbelDestinationFailed?: boolean | undefined;
};

const initialState: OnlineShoppingSelectionState = {};

export const storedShoppingSelection: StoredSliceRules<OnlineShoppingSelectionState> = {
  keep: 'own',
  key: 'onlineShoppingSelection',
  fields: ['brandId', 'role', 'deliveryAddress', 'pickupStore'],
  read: (data) => ({ ...readStoredPlace(data), brandId: stringOr(data.brandId, undefined) }),
};

/** Merges the payload into the current choice. A field set to `undefined` clears the old value. */
export const setOnlineShoppingSelection = (payload: OnlineShoppingSelectionState) =>
  ({ type: 'SET_ONLINE_SHOPPING_SELECTION', payload }) as const;
export const unsetOnlineShoppingSelection = () => ({ type: 'UNSET_ONLINE_SHOPPING_SELECTION' }) as const;

export const fetchOrbelDataStart = () => ({ type: 'FETCH_ORBEL_DATA_START' }) as const;
export const fetchOrbelDataCancel = () => ({ type: 'FETCH_ORBEL_DATA_CANCEL' }) as const;
export const fetchOrbelDataSuccess = (
  orbelData: IOrbelData,
  onlineShoppingSelectionFromOrbel: OnlineShoppingSelectionState,
) => ({ type: 'FETCH_ORBEL_DATA_SUCCESS', payload: { orbelData, onlineShoppingSelectionFromOrbel } }) as const;
export const fetchOrbelDataFailure = () => ({ type: 'FETCH_ORBEL_DATA_FAILURE' }) as const;

/** No reducer handles the start or the cancellation. */
export const fetchOrbelDestinationStart = () => ({ type: 'FETCH_ORBEL_DESTINATION_START' }) as const;
export const fetchOrbelDestinationCancel = () => ({ type: 'FETCH_ORBEL_DESTINATION_CANCEL' }) as const;
export const fetchOrbelDestinationSuccess = (payload: IOrbelDestination) =>
  ({ type: 'FETCH_ORBEL_DESTINATION_SUCCESS', payload }) as const;
export const fetchOrbelDestinationFailure = () => ({ type: 'FETCH_ORBEL_DESTINATION_FAILURE' }) as const;

type SelectionAction = ReturnType<
  | typeof setOnlineShoppingSelection
  | typeof unsetOnlineShoppingSelection
  | typeof fetchOrbelDataStart
  | typeof fetchOrbelDataSuccess
  | typeof fetchOrbelDataFailure
  | typeof fetchOrbelDestinationSuccess
  | typeof fetchOrbelDestinationFailure
  | typeof forgetCustomer
>;

export function onlineShoppingSelectionReducer(
  state = initialState,
  action: SelectionAction,
): OnlineShoppingSelectionState {
  switch (action.type) {
    case 'SET_ONLINE_SHOPPING_SELECTION':
      return { ...state, ...action.payload };
    case 'UNSET_ONLINE_SHOPPING_SELECTION':
    case FORGET_CUSTOMER:
      return initialState;
    case 'FETCH_ORBEL_DATA_START':
      return { ...state, fetchOrbelDataStarted: true };
    case 'FETCH_ORBEL_DATA_SUCCESS': {
      const { orbelData, onlineShoppingSelectionFromOrbel } = action.payload;
      const flags = { fetchOrbelDataStarted: false, fetchOrbelDataFailed: false };
      return { ...state, ...onlineShoppingSelectionFromOrbel, ...flags, orbelData };
    }
    case 'FETCH_ORBEL_DATA_FAILURE':
      return { fetchOrbelDataStarted: false, fetchOrbelDataFailed: true };
    case 'FETCH_ORBEL_DESTINATION_SUCCESS':
      return { ...state, orbelDestination: action.payload };
    case 'FETCH_ORBEL_DESTINATION_FAILURE':
      return { ...state, fetchOrbelDestinationFailed: true };
    default:
      return state;
  }
}

export const onlineShoppingSelectionSelector = (state: IAppState) => state.onlineShoppingSelection;

/** Sets every field of a choice, so that none of the previous choice is left. */
export const buildOnlineShoppingSelectionFor = (
  brandId: string,
  place: ChosenPlace = {},
): OnlineShoppingSelectionState => ({ brandId, ...withoutStalePlace(place), fetchOrbelDestinationFailed: false });
