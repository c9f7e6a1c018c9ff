/** The tabs of the main page: the list, and one for each brand at which the customer can shop. */
import { mapStable, reuseIfEqual } from '~/sdk/state/structuralSharing';

/** The list tab is always added first. */
export const DEFAULT_TAB_INDEX = 0;
/** The tab to open is still being built. */
export const WAITING_FOR_TAB_INDEX = -1;
export const LIST_TAB = 'LIST_TAB';
export const SHOPPING_TAB = 'SHOPPING_TAB';

export type Tab = {
  /** Also the name of the slot that fills the tab. */
  readonly type: typeof LIST_TAB | typeof SHOPPING_TAB;
  readonly header?: { readonly heading: string; readonly subHeading: string };
  /** The props of its content. `tabId` is the brand id of a shopping tab. */
  readonly initialProps?: { readonly tabId?: string; readonly [name: string]: unknown };
};

export const tabKey = ({ type, initialProps }: Tab): string => `${type} ${initialProps?.tabId}`;

export type TabViewState = { readonly tabs: readonly Tab[]; readonly activeTabIndex?: number | undefined };

export const initialTabViewState: TabViewState = { tabs: [] };

export const addTab = (tab: Tab) => ({ type: 'ADD_TAB', data: tab }) as const;
/** `undefined` lets the page choose the tab. */
export const setActiveTab = (activeTabIndex: number | undefined) =>
  ({ type: 'SET_ACTIVE_TAB', data: { activeTabIndex } }) as const;

export type TabAction = ReturnType<typeof addTab | typeof setActiveTab>;

export function tabReducer(state: TabViewState, action: TabAction): TabViewState {
  switch (action.type) {
    case 'ADD_TAB': {
      const tabs = addOrReplaceTab(state.tabs, action.data);
      return tabs === state.tabs ? state : { ...state, tabs };
    }
    case 'SET_ACTIVE_TAB':
      return { ...state, activeTabIndex: action.data.activeTabIndex };
    default:
      return state;
  }
}

/**
 * Replaces a tab with the same key in place: a reopened page adds its tabs again, while the old ones are still here.
 */
function addOrReplaceTab(tabs: readonly Tab[], tab: Tab): readonly Tab[] {
  const isSame = (existing: Tab) => tabKey(existing) === tabKey(tab);
  return tabs.some(isSame)
    ? mapStable(tabs, (existing) => (isSame(existing) ? reuseIfEqual(existing, tab) : existing))
    : [...tabs, tab];
}
