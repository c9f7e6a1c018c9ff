/** What the main page remembers of the shopping tabs. It is kept with the rest of the screens' state. */
import type { ShoppingBrand } from '~/sdk/model/shopping';
import type { IAppState } from '~/state/state';

export type ShoppingTabProps = {
  /** The brand's. */
  readonly tabId: string;
  readonly headerSection: { readonly heading: string; readonly subHeading: string };
  /** With only those ways to shop that are open to this customer. */
  readonly bannerSection: { readonly brand: ShoppingBrand };
  readonly corvaneBaseUrl: string;
};

/** The tabs by id, a brand's, and how far their building has come. */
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
/** The second capital letter is part of the contract. */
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

/** The address service has said where the customer shops, or will not say. */
export const isFetchIngressOrbelCompletedSelector = (state: IAppState): boolean =>
  state.uiState.shoppingTabState.isFetchIngressOrbelCompleted === true;
