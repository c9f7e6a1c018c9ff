/** The tabs of the main page: the list, and one for each brand that the customer can shop at. */

/** The list tab is always added first. */
export const DEFAULT_TAB_INDEX = 0;
/** The tab to show is still being built. */
export const WAITING_FOR_TAB_INDEX = -1;
export const LIST_TAB = 'LIST_TAB';

export type Tab = {
  readonly type: string;
  readonly header?: { readonly heading: string; readonly subHeading: string };
  /** `tabId` is the brand of a shopping tab. */
  readonly initialProps?: { readonly tabId?: string; readonly [name: string]: unknown };
};

export type TabViewState = { readonly tabs: readonly Tab[]; readonly activeTabIndex?: number | undefined };

export const initialTabViewState: TabViewState = { tabs: [] };

export const addTab = (tab: Tab) => ({ type: 'ADD_TAB', data: tab }) as const;
export const setActiveTab = (activeTabIndex: number) => ({ type: 'SET_ACTIVE_TAB', data: { activeTabIndex } }) as const;

export type TabAction = ReturnType<typeof addTab | typeof setActiveTab>;

export function tabReducer(state: TabViewState, action: TabAction): TabViewState {
  switch (action.type) {
    case 'ADD_TAB':
      return { ...state, tabs: [...state.tabs, action.data] };
    case 'SET_ACTIVE_TAB':
      return { ...state, activeTabIndex: action.data.activeTabIndex };
    default:
      return state;
  }
}
