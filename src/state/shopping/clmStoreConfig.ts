import { stringOr } from '~/sdk/model/reading';
import { ActionType } from '~/state/actionTypes';
import { type appLoad, noIngress } from '~/state/appState';
import { FORGET_CUSTOMER, type forgetCustomer } from '~/state/signIn/forgetCustomer';
import type { IAppState } from '~/state/state';

/** The local-markets brand and address for which the screen was opened. */
export type ClmStoreConfigState = {
  readonly clmBrandId: string;
  readonly addressId: string;
  readonly j4Ingress: boolean;
  readonly shouldBringUpStoreSelector: boolean;
  readonly isJ4InstoreModeEnabled: boolean;
  /**
   * Whether the launch URL asks for the selector. Returning to the page reports the same URL again: open it only once.
   */
  readonly isStoreSelectorRequested?: boolean;
};

const initialState: ClmStoreConfigState = {
  clmBrandId: '',
  addressId: '',
  j4Ingress: false,
  shouldBringUpStoreSelector: false,
  isJ4InstoreModeEnabled: false,
};

/** Changes the brand of the local market, which the launch URL has set. */
export const selectCLMStore = ({ clmBrandId = '' }: { readonly clmBrandId?: string | undefined }) =>
  ({ type: 'ON_USER_SELECTED_STORE', clmBrandId }) as const;
export const selectAddress = ({ addressId = '' }: { readonly addressId?: string | undefined }) =>
  ({ type: 'ON_USER_SELECTED_ADDRESS', addressId }) as const;

export const storeSelectorBroughtUp = () => ({ type: 'STORE_SELECTOR_BROUGHT_UP' }) as const;

type ClmStoreConfigAction = ReturnType<
  typeof forgetCustomer | typeof appLoad | typeof selectCLMStore | typeof selectAddress | typeof storeSelectorBroughtUp
>;

export function clmStoreConfigReducer(state = initialState, action: ClmStoreConfigAction): ClmStoreConfigState {
  switch (action.type) {
    case 'ON_USER_SELECTED_STORE':
      return { ...state, clmBrandId: action.clmBrandId };
    case 'ON_USER_SELECTED_ADDRESS':
      return { ...state, addressId: action.addressId };
    case FORGET_CUSTOMER:
      return { ...state, addressId: '' };
    case ActionType.APP_LOAD: {
      const { query } = action.ingressInfo ?? noIngress;
      const clmBrandId = stringOr(query.get('clmBrandId'), '');
      const j4Ingress = clmBrandId !== '';
      const isStoreSelectorRequested = query.get('openStoreSelector') === 'true';
      return {
        ...state,
        clmBrandId,
        j4Ingress,
        isStoreSelectorRequested,
        shouldBringUpStoreSelector:
          isStoreSelectorRequested && (!state.isStoreSelectorRequested || state.shouldBringUpStoreSelector),
        isJ4InstoreModeEnabled: j4Ingress && query.get('instore') === 'true',
      };
    }
    case 'STORE_SELECTOR_BROUGHT_UP':
      return { ...state, shouldBringUpStoreSelector: false };
    default:
      return state;
  }
}

export const clmStoreConfigSelector = (state: IAppState) => state.clmStoreConfig;
export const isCLMIngress = (state: IAppState) => state.clmStoreConfig.j4Ingress;
export const getCLMBrandId = (state: IAppState) => state.clmStoreConfig.clmBrandId;
export const getShouldBringUpStoreSelector = (state: IAppState) => state.clmStoreConfig.shouldBringUpStoreSelector;
export const getIsJ4InstoreModeEnabled = (state: IAppState) => state.clmStoreConfig.isJ4InstoreModeEnabled;

/** In the in-store mode of local markets, the page shows the list without tabs. */
export const j4InstoreShoppingListTypeSelector = (state: IAppState) =>
  getIsJ4InstoreModeEnabled(state) ? 'ShoppingListWithoutTabs' : undefined;
