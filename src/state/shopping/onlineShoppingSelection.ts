/** How and where the customer shops online: one choice for the whole app. Shopping tabs have their own. */
import { stringOr } from '~/sdk/model/reading';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import { FORGET_CUSTOMER, type forgetCustomer } from '~/state/signIn/forgetCustomer';
import type { IAppState } from '~/state/state';
import type { IOrbelData, IOrbelDestination } from './orbelData';
import { type ChosenPlace, readStoredPlace, withoutStalePlace } from './places';

export type OnlineShoppingSelectionState = ChosenPlace & {
  /** Also without a way to shop there. */
  readonly brandId?: string | undefined;
  readonly orbelData?: IOrbelData | undefined;
  readonly orbelDestination?: IOrbelDestination | undefined;
  /** Also after a fetch that was called off. */
  readonly fetchOrbelDataStarted?: boolean | undefined;
  readonly fetchOrbelDataFailed?: boolean | undefined;
  /** The place shown is not, or not yet again, the one that the marketplace holds. */
  readonly fetchOrbelDestinationFailed?: boolean | undefined;
};

const initialState: OnlineShoppingSelectionState = {};

export const storedShoppingSelection: StoredSliceRules<OnlineShoppingSelectionState> = {
  keep: 'own',
  key: 'onlineShoppingSelection',
  fields: ['brandId', 'role', 'deliveryAddress', 'pickupStore'],
  read: (data) => ({ ...readStoredPlace(data), brandId: stringOr(data.brandId, undefined) }),
};

/** What the payload names replaces what was held, also by nothing; the rest stays. */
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

/** No slice listens to the start, nor to the end without an answer. */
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

/** Names all that a choice replaces, so that nothing of the one before is left. */
export const buildOnlineShoppingSelectionFor = (
  brandId: string,
  place: ChosenPlace = {},
): OnlineShoppingSelectionState => ({ brandId, ...withoutStalePlace(place), fetchOrbelDestinationFailed: false });
