/** State of the views: the text in the add-item field, the tabs, and what the launch URL asks for. */
import { trimName } from '~/lists/items';
import { booleanOr, stringOr } from '~/sdk/model/reading';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import {
  type LastUsedShoppingTabAction,
  type ShoppingTabAction,
  ShoppingTabReducer,
  type ShoppingTabState,
} from '~/state/shopping/shoppingTabs';
import { ActionType } from './actionTypes';
import { FORGET_CUSTOMER, type forgetCustomer } from './signIn/forgetCustomer';
import type { IAppState } from './state';
import { initialTabViewState, type TabAction, type TabViewState, tabReducer } from './tabs';

/** What a launch URL can open. */
export const INGRESS_INTENT_TYPE = { SHOW_ADD_ITEM_VIEW: 'SHOW_ADD_ITEM_VIEW' } as const;
export type IngressIntent = keyof typeof INGRESS_INTENT_TYPE;

/** The outcome of joining a shared list. */
export const SHARE_LIST_STATE_STATUS_TYPE = {
  JOIN_LIST_SUCCESS: 'JOIN_LIST_SUCCESS',
  NUMBER_OF_LISTS_PER_COLLABORATOR_LIMIT_EXCEEDED: 'NUMBER_OF_LISTS_PER_COLLABORATOR_LIMIT_EXCEEDED',
  NUMBER_OF_COLLABORATORS_LIMIT_REACHED: 'NUMBER_OF_COLLABORATORS_LIMIT_REACHED',
  ERROR_JOIN_LIST_FAILED: 'ERROR_JOIN_LIST_FAILED',
} as const;
export type ShareListStatus = keyof typeof SHARE_LIST_STATE_STATUS_TYPE;

export const QVX_MARKETING_INGRESS_TYPE = { GW: 'GW', DP: 'DP', GENERAL: 'GENERAL' } as const;
export type MarketingIngress = keyof typeof QVX_MARKETING_INGRESS_TYPE;

export type UiState = {
  readonly isTopBannerShown: boolean;
  readonly addItemViewState: { readonly currentText?: string; readonly currentMode: 'Default' | 'TextEntered' };
  readonly tabViewState: TabViewState;
  readonly lastUsedShoppingTab?: string | undefined;
  readonly shoppingTabState: ShoppingTabState;
  /** Whether the add-item view has ever been open. */
  readonly isAddItemViewShown: boolean;
  readonly ingressIntent?: IngressIntent | undefined;
  readonly shareListState: { readonly listName: string; readonly status?: ShareListStatus | undefined };
  /** No message shows when this list disappears: the customer is leaving it, or joining it again. */
  readonly silentlyLostListId?: string | undefined;
  readonly payload: { readonly qvxMarketingIngressType?: MarketingIngress | undefined };
};

const initialState: UiState = {
  isTopBannerShown: false,
  addItemViewState: { currentText: '', currentMode: 'Default' },
  tabViewState: initialTabViewState,
  shoppingTabState: {},
  isAddItemViewShown: false,
  shareListState: { listName: '' },
  payload: {},
};

export const storedUiState: StoredSliceRules<UiState> = {
  keep: 'own',
  key: 'uiState',
  fields: ['lastUsedShoppingTab', 'isAddItemViewShown'],
  read: ({ lastUsedShoppingTab, isAddItemViewShown }) => ({
    lastUsedShoppingTab: stringOr(lastUsedShoppingTab, undefined),
    isAddItemViewShown: booleanOr(isAddItemViewShown, false),
  }),
};

export const onLoadTopBanner = () => ({ type: ActionType.TOP_BANNER_SHOWED_UP }) as const;
export const onUnLoadTopBanner = () => ({ type: ActionType.TOP_BANNER_DISAPPEARED }) as const;
export const onAddItemViewStateUpdate = (text: string) =>
  ({ type: ActionType.ON_ADD_ITEM_VIEW_STATE_UPDATE, text }) as const;
export const onAddItemViewStateReset = () => ({ type: ActionType.ON_ADD_ITEM_VIEW_STATE_RESET }) as const;
export const onLoadAddItemView = () => ({ type: ActionType.ON_LOAD_ADD_ITEM_VIEW }) as const;
export const onResetUIState = () => ({ type: ActionType.ON_RESET_UI_STATE }) as const;
export const ingressIntent = (intent: IngressIntent) =>
  ({ type: ActionType.INGRESS_INTENT, ingressIntent: intent as IngressIntent | undefined }) as const;
export const clearIngressIntent = () => ({ type: ActionType.INGRESS_INTENT, ingressIntent: undefined }) as const;
export const updateShareListState = (listName: string, status?: ShareListStatus) =>
  ({ type: ActionType.UPDATE_SHARE_LIST_STATE, shareListState: { listName, status } }) as const;
export const setSilentlyLostList = (listId?: string) => ({ type: 'SET_SILENTLY_LOST_LIST', listId }) as const;
export const updateQVXMarketingState = (qvxMarketingIngressType?: MarketingIngress) =>
  ({ type: ActionType.UPDATE_QVX_MARKETING_STATE, payload: { qvxMarketingIngressType } }) as const;

export type UiAction =
  | ReturnType<
      | typeof onLoadTopBanner
      | typeof onUnLoadTopBanner
      | typeof onAddItemViewStateUpdate
      | typeof onAddItemViewStateReset
      | typeof onLoadAddItemView
      | typeof onResetUIState
      | typeof ingressIntent
      | typeof clearIngressIntent
      | typeof updateShareListState
      | typeof setSilentlyLostList
      | typeof updateQVXMarketingState
      | typeof forgetCustomer
    >
  | TabAction
  | ShoppingTabAction
  | LastUsedShoppingTabAction;

export function uiStateReducer(state = initialState, action: UiAction): UiState {
  switch (action.type) {
    case ActionType.TOP_BANNER_SHOWED_UP:
      return { ...state, isTopBannerShown: true };
    case ActionType.TOP_BANNER_DISAPPEARED:
      return { ...state, isTopBannerShown: false };
    case ActionType.ON_ADD_ITEM_VIEW_STATE_UPDATE: {
      const currentMode = trimName(action.text ?? '') ? 'TextEntered' : 'Default';
      return { ...state, addItemViewState: { currentText: action.text, currentMode } };
    }
    case ActionType.ON_ADD_ITEM_VIEW_STATE_RESET:
      return { ...state, addItemViewState: initialState.addItemViewState };
    case ActionType.ON_LOAD_ADD_ITEM_VIEW:
      return { ...state, isAddItemViewShown: true };
    case ActionType.ON_RESET_UI_STATE:
      return initialState;
    case FORGET_CUSTOMER: {
      // The banner stays where it is, and the device keeps what it has shown of the tour.
      const { isTopBannerShown, isAddItemViewShown } = state;
      return { ...initialState, isTopBannerShown, isAddItemViewShown };
    }
    case ActionType.INGRESS_INTENT:
      return { ...state, ingressIntent: action.ingressIntent };
    case ActionType.UPDATE_SHARE_LIST_STATE:
      return { ...state, shareListState: action.shareListState };
    case 'SET_SILENTLY_LOST_LIST':
      return { ...state, silentlyLostListId: action.listId };
    case ActionType.UPDATE_QVX_MARKETING_STATE:
      return { ...state, payload: action.payload };
    case 'UPDATE_LAST_USED_SHOPPING_TAB':
      return { ...state, lastUsedShoppingTab: action.payLoad.lastUsedShoppingTabName };
    case 'ADD_TAB':
    case 'SET_ACTIVE_TAB': {
      const tabViewState = tabReducer(state.tabViewState, action);
      return tabViewState === state.tabViewState ? state : { ...state, tabViewState };
    }
    default: {
      const shoppingTabState = ShoppingTabReducer(state.shoppingTabState, action);
      return shoppingTabState === state.shoppingTabState ? state : { ...state, shoppingTabState };
    }
  }
}

export const uiStateSelector = (state: IAppState) => state.uiState;
export const isNewItemsBannerShownSelector = (state: IAppState) => state.uiState.isTopBannerShown;
export const addItemViewCurrentTextSelector = (state: IAppState) => state.uiState.addItemViewState.currentText;
export const addItemViewCurrentModeSelector = (state: IAppState) => state.uiState.addItemViewState.currentMode;
export const isAddItemViewInDefaultModeSelector = (state: IAppState) =>
  addItemViewCurrentModeSelector(state) === 'Default';
export const ingressIntentSelector = (state: IAppState) => state.uiState.ingressIntent;
export const isAddItemViewShownSelector = (state: IAppState) => state.uiState.isAddItemViewShown;
export const lastUsedShoppingTabSelector = (state: IAppState) => state.uiState.lastUsedShoppingTab;
export const shareListStateSelector = (state: IAppState) => state.uiState.shareListState;
export const silentlyLostListIdSelector = (state: IAppState) => state.uiState.silentlyLostListId;
export const qvxMarketingIngressTypeSelector = (state: IAppState) => state.uiState.payload.qvxMarketingIngressType;
