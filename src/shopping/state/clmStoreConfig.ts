import { FORGET_CUSTOMER, type forgetCustomer } from '~/state/signIn/forgetCustomer';
import type { IAppState } from '~/state/state';

/** The local-markets brand and address for which the screen was opened. */
export type ClmStoreConfigState = {
  readonly clmBrandId: string;
  readonly addressId: string;
  readonly j4Ingress: boolean;
  readonly shouldBringUpStoreSelector: boolean;
  readonly isJ4InstoreModeEnabled: boolean;
};

const initialState: ClmStoreConfigState = {
  clmBrandId: '',
  addressId: '',
  j4Ingress: false,
  shouldBringUpStoreSelector: false,
  isJ4InstoreModeEnabled: false,
};

export const clmStoreConfigReducer = (
  state = initialState,
  action: ReturnType<typeof forgetCustomer>,
): ClmStoreConfigState => (action.type === FORGET_CUSTOMER ? { ...state, addressId: '' } : state);

export const clmStoreConfigSelector = (state: IAppState) => state.clmStoreConfig;
export const isCLMIngress = (state: IAppState) => state.clmStoreConfig.j4Ingress;
export const getCLMBrandId = (state: IAppState) => state.clmStoreConfig.clmBrandId;
export const getShouldBringUpStoreSelector = (state: IAppState) => state.clmStoreConfig.shouldBringUpStoreSelector;
export const getIsJ4InstoreModeEnabled = (state: IAppState) => state.clmStoreConfig.isJ4InstoreModeEnabled;

/** In the store of a local market the customer sees the list alone. */
export const j4InstoreShoppingListTypeSelector = (state: IAppState) =>
  getIsJ4InstoreModeEnabled(state) ? 'ShoppingListWithoutTabs' : undefined;
