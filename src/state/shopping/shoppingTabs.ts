/** The shopping tabs of the main page. Part of the `uiState` slice. */
import type { ShoppingBrand } from '~/sdk/model/shopping';
import type { IAppState } from '~/state/state';

export type ShoppingTabProps = {
  /** The brand id. */
  readonly tabId: string;
  readonly headerSection: { readonly heading: string; readonly subHeading: string };
  /** Contains only the shopping modes that are available to this customer. */
  readonly bannerSection: { readonly brand: ShoppingBrand };
  readonly corvaneBaseUrl: string;
};

/** The tabs by brand id, and the progress of building them. */
export type ShoppingTabState = {
  readonly isEligibilityCompleted?: boolean;
  readonly isFetchIngressOrbelCompleted?: boolean;
  readonly [tabId: string]: ShoppingTabProps | boolean | undefined;
};

export const addShoppingTab = (payload: ShoppingTabProps) => ({ type: 'AddShoppingTab', payload }) as const;
export const eligibilityStarted = () => ({ type: 'EligibilityStarted' }) as const;
export const eligibilityCompleted = () => ({ type: 'EligibilityCompleted' }) as const;
export const fetchIngressOrbelStarted = () => ({ type: 'FetchIngressOrbelStarted' }) as const;
export const fetchIngressOrbelCompleted = () => ({ type: 'FetchIngressOrbelCompleted' }) as const;
/** `payLoad` is spelled like this by contract. */
export const updateLastUsedShoppingTab = (lastUsedShoppingTabName: string) =>
  ({ type: 'UPDATE_LAST_USED_SHOPPING_TAB', payLoad: { lastUsedShoppingTabName } }) as const;

export type ShoppingTabAction = ReturnType<
  | typeof addShoppingTab
  | typeof eligibilityStarted
  | typeof eligibilityCompleted
  | typeof fetchIngressOrbelStarted
  | typeof fetchIngressOrbelCompleted
>;
export type LastUsedShoppingTabAction = ReturnType<typeof updateLastUsedShoppingTab>;

export function ShoppingTabReducer(state: ShoppingTabState, action: ShoppingTabAction): ShoppingTabState {
  switch (action.type) {
    case 'AddShoppingTab':
      return { ...state, [action.payload.tabId]: action.payload };
    case 'EligibilityStarted':
      return { ...state, isEligibilityCompleted: false };
    case 'EligibilityCompleted':
      return { ...state, isEligibilityCompleted: true };
    case 'FetchIngressOrbelStarted':
      return { ...state, isFetchIngressOrbelCompleted: false };
    case 'FetchIngressOrbelCompleted':
      return { ...state, isFetchIngressOrbelCompleted: true };
    default:
      return state;
  }
}

export function shoppingTabSelector(state: IAppState, tabId: string): ShoppingTabProps | undefined {
  const tab = state.uiState.shoppingTabState[tabId];
  return typeof tab === 'object' ? tab : undefined;
}

export const tabBrandSelector = (state: IAppState, brandId: string): ShoppingBrand | undefined =>
  shoppingTabSelector(state, brandId)?.bannerSection.brand;

/** Whether the address service has returned the customer's location, or failed to. */
export const isFetchIngressOrbelCompletedSelector = (state: IAppState): boolean =>
  state.uiState.shoppingTabState.isFetchIngressOrbelCompleted === true;
