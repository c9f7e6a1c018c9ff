/** How the customer shops at each grocery brand: in the store, by delivery or by pickup, and where. */
import type { ShoppingBrand } from '~/sdk/model/shopping';
import type { IngressType, IStore } from '~/sdk/model/stores';
import { RESET_STORE, type resetStore } from '~/sdk/state/listActions';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';
import { createNewIngress } from '~/state/stores/ingresses';
import type { J4StoreSelectorData } from '~/state/stores/j4Store';
import { reduceStoreChoice, type StoreChoice, type StoreChoiceAction } from '~/state/stores/storeChoice';
import { type ChosenPlace, type OrbelAddress, type OrbelStore, placeIdOf, type RoleId, RoleIds } from './places';

export type InStoreState = StoreChoice & {
  /** The address that belongs with this selection. */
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

/** In the store it is the place that belongs with the selection. */
export const locationIdOf = (preference: BrandShoppingPreference): string | undefined =>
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

const inStoreAt = (brandId: string): BrandShoppingPreference => ({
  brandId,
  shoppingMode: RoleIds.InStore,
  inStoreState: initialInStoreState,
});

export const initialStoreSelectionState: StoreSelections = {
  [GVM_BRAND_ID]: inStoreAt(GVM_BRAND_ID),
  [BRIZO_BRAND_ID]: inStoreAt(BRIZO_BRAND_ID),
};

/** What the payload names replaces what was held, also by nothing; the rest stays. */
export const setStoreSelection = (payload: BrandShoppingPreference) =>
  ({ type: 'SET_STORE_SELECTION', payload }) as const;
export const setInstoreLastKnownOrbelId = (brandId: string, lastKnownOrbelId: string | undefined) =>
  ({ type: 'SET_INSTORE_LAST_KNOWN_ORBEL_ID', brandId, lastKnownOrbelId }) as const;
/** Unlike a choice, it does not remember the stores before. */
export const setStoreForInStore = (brandId: string, selectedStore: IStore, ingressType: IngressType, time: number) =>
  ({ type: 'TAB_SET_STORE_FOR_IN_STORE', brandId, selectedStore, ingressType, time }) as const;

type InTab<Action> = Action extends { type: infer Type extends string }
  ? Omit<Action, 'type'> & { type: `TAB_${Type}`; brandId: string }
  : never;

/** The same step in the choice of one shopping tab. */
export const inTab = <Action extends StoreChoiceAction>(brandId: string, action: Action) =>
  ({ ...action, type: `TAB_${action.type}`, brandId }) as InTab<Action>;

type StoreSelectionAction =
  | InTab<StoreChoiceAction>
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
      return changeInStoreState(state, brandId, (held) => ({ ...held, lastKnownOrbelId }));
    }
    case 'TAB_SET_STORE_FOR_IN_STORE': {
      const ingresses = [createNewIngress(action.selectedStore, action.ingressType, action.time)];
      return changeInStoreState(state, action.brandId, (held) => ({ ...held, ingresses }));
    }
    default: {
      const choice = outOfTab(action);
      return choice ? changeInStoreState(state, action.brandId, (held) => reduceStoreChoice(held, choice)) : state;
    }
  }
}

/** A brand that was never given a choice of its own has none to change. */
function changeInStoreState(
  state: StoreSelections,
  brandId: string,
  change: (held: InStoreState) => InStoreState,
): StoreSelections {
  const selection = state[brandId];
  if (!selection?.inStoreState) return state;
  const inStoreState = change(selection.inStoreState);
  return inStoreState === selection.inStoreState ? state : { ...state, [brandId]: { ...selection, inStoreState } };
}

const PREFIX = 'TAB_';
const outOfTab = (action: InTab<StoreChoiceAction>) =>
  action.type.startsWith(PREFIX)
    ? ({ ...action, type: action.type.slice(PREFIX.length) } as unknown as StoreChoiceAction)
    : undefined;
