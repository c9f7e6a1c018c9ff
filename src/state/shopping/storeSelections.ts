/** The shopping mode and location of the customer at each grocery brand. */
import type { ShoppingBrand } from '~/sdk/model/shopping';
import type { IngressType, IStore } from '~/sdk/model/stores';
import { RESET_STORE, type resetStore } from '~/sdk/state/listActions';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';
import { createNewIngress } from '~/state/stores/ingresses';
import type { J4StoreSelectorData } from '~/state/stores/j4Store';
import { reduceStoreChoice, type StoreChoice, type StoreChoiceAction } from '~/state/stores/storeChoice';
import { type ChosenPlace, type OrbelAddress, type OrbelStore, placeIdOf, type RoleId, RoleIds } from './places';

export type InStoreState = StoreChoice & {
  /** The customer's location at the marketplace that belongs to this choice. */
  readonly lastKnownOrbelId?: string | undefined;
  readonly j4StoreSelectorData?: J4StoreSelectorData | undefined;
};

export type BrandShoppingPreference = {
  readonly brandId: string;
  readonly brandMetadata?: ShoppingBrand | undefined;
  readonly shoppingMode: RoleId;
  readonly deliveryAddress?: OrbelAddress | undefined;
  readonly pickupStore?: OrbelStore | undefined;
  readonly zipCode?: string | undefined;
  readonly inStoreState?: InStoreState | undefined;
};

export const placeOf = ({ shoppingMode: role, ...place }: BrandShoppingPreference): ChosenPlace => ({ ...place, role });

/** The id of the location at the marketplace that belongs to the choice. */
export const getLocationId = (preference: BrandShoppingPreference): string | undefined =>
  preference.shoppingMode === RoleIds.InStore
    ? preference.inStoreState?.lastKnownOrbelId
    : placeIdOf(placeOf(preference));

/** By brand id. */
export type StoreSelections = Readonly<Record<string, BrandShoppingPreference>>;

export const initialInStoreState: InStoreState = {
  ingresses: [],
  waitingForStoreList: false,
  fetchStoresErrorAllowRetry: false,
  storeIdsWaitingForSelection: [],
};

const createInStoreSelection = (brandId: string): BrandShoppingPreference => ({
  brandId,
  shoppingMode: RoleIds.InStore,
  inStoreState: initialInStoreState,
});

export const initialStoreSelectionState: StoreSelections = {
  [GVM_BRAND_ID]: createInStoreSelection(GVM_BRAND_ID),
  [BRIZO_BRAND_ID]: createInStoreSelection(BRIZO_BRAND_ID),
};

/** Merges the payload into the current choice. A field set to `undefined` clears the old value. */
export const setStoreSelection = (payload: BrandShoppingPreference) =>
  ({ type: 'SET_STORE_SELECTION', payload }) as const;
export const setInstoreLastKnownOrbelId = (brandId: string, lastKnownOrbelId: string | undefined) =>
  ({ type: 'SET_INSTORE_LAST_KNOWN_ORBEL_ID', brandId, lastKnownOrbelId }) as const;
/** Replaces the brand's history of stores. A choice by the customer extends the history instead. */
export const setStoreForInStore = (brandId: string, selectedStore: IStore, ingressType: IngressType, time: number) =>
  ({ type: 'TAB_SET_STORE_FOR_IN_STORE', brandId, selectedStore, ingressType, time }) as const;

/** The action types of a store choice, and their names in a shopping tab. */
const tabActionTypes = {
  FETCH_STORES_LIST_START: 'TAB_FETCH_STORES_LIST_START',
  FETCH_STORES_LIST_SUCCESS: 'TAB_FETCH_STORES_LIST_SUCCESS',
  FETCH_STORES_LIST_FAILURE: 'TAB_FETCH_STORES_LIST_FAILURE',
  SET_CUSTOMER_LOCATION: 'TAB_SET_CUSTOMER_LOCATION',
  SET_POSTAL_CODE: 'TAB_SET_POSTAL_CODE',
  UNSET_POSTAL_CODE: 'TAB_UNSET_POSTAL_CODE',
  SET_STORE_FOR_IN_STORE_VIEW_START: 'TAB_SET_STORE_FOR_IN_STORE_VIEW_START',
  SET_STORE_FOR_IN_STORE_VIEW_END: 'TAB_SET_STORE_FOR_IN_STORE_VIEW_END',
  SET_STORE_FOR_IN_STORE_VIEW_SUCCESS: 'TAB_SET_STORE_FOR_IN_STORE_VIEW_SUCCESS',
  SET_STORE_FOR_IN_STORE_VIEW_FAILURE: 'TAB_SET_STORE_FOR_IN_STORE_VIEW_FAILURE',
  UNSET_STORE_FOR_IN_STORE_VIEW_START: 'TAB_UNSET_STORE_FOR_IN_STORE_VIEW_START',
  UNSET_STORE_FOR_IN_STORE_VIEW_SUCCESS: 'TAB_UNSET_STORE_FOR_IN_STORE_VIEW_SUCCESS',
} as const satisfies { readonly [Type in StoreChoiceAction['type']]: `TAB_${Type}` };

type TabChoiceAction<Step extends StoreChoiceAction> = Step extends StoreChoiceAction
  ? Omit<Step, 'type'> & { readonly type: (typeof tabActionTypes)[Step['type']]; readonly brandId: string }
  : never;

/** Turns an action for the app's store choice into the same action for one shopping tab. */
export const toTabAction = <Step extends StoreChoiceAction>(brandId: string, step: Step) =>
  ({ ...step, type: tabActionTypes[step.type], brandId }) as TabChoiceAction<Step>;

const choiceActionTypes = new Map(Object.entries(tabActionTypes).map(([type, tabType]) => [tabType, type]));

function fromTabAction(action: TabChoiceAction<StoreChoiceAction>): StoreChoiceAction | undefined {
  const type = choiceActionTypes.get(action.type);
  return type ? ({ ...action, type } as StoreChoiceAction) : undefined;
}

type StoreSelectionAction =
  | TabChoiceAction<StoreChoiceAction>
  | ReturnType<
      typeof setStoreSelection | typeof setInstoreLastKnownOrbelId | typeof setStoreForInStore | typeof resetStore
    >;

export function StoreSelectionReducer(
  state = initialStoreSelectionState,
  action: StoreSelectionAction,
): StoreSelections {
  switch (action.type) {
    case RESET_STORE:
      return initialStoreSelectionState;
    case 'SET_STORE_SELECTION': {
      const { payload } = action;
      return { ...state, [payload.brandId]: { ...state[payload.brandId], ...payload } };
    }
    case 'SET_INSTORE_LAST_KNOWN_ORBEL_ID': {
      const { brandId, lastKnownOrbelId } = action;
      return changeInStoreState(state, brandId, (current) => ({ ...current, lastKnownOrbelId }));
    }
    case 'TAB_SET_STORE_FOR_IN_STORE': {
      const ingresses = [createNewIngress(action.selectedStore, action.ingressType, action.time)];
      return changeInStoreState(state, action.brandId, (current) => ({ ...current, ingresses }));
    }
    default: {
      const step = fromTabAction(action);
      return step ? changeInStoreState(state, action.brandId, (current) => reduceStoreChoice(current, step)) : state;
    }
  }
}

/** Ignores a brand without a store choice. */
function changeInStoreState(
  state: StoreSelections,
  brandId: string,
  change: (current: InStoreState) => InStoreState,
): StoreSelections {
  const selection = state[brandId];
  if (!selection?.inStoreState) return state;
  const inStoreState = change(selection.inStoreState);
  return inStoreState === selection.inStoreState ? state : { ...state, [brandId]: { ...selection, inStoreState } };
}
