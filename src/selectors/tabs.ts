/** The tabs of the main page, and the open one. */

import { lastUsedShoppingTabIndexSelector } from '~/selectors/shopping/lastUsedShoppingTab';
import { ingressInfoSelector } from '~/state/appState';
import { createSelector } from '~/state/createSelector';
import { j4InstoreShoppingListTypeSelector } from '~/state/shopping/clmStoreConfig';
import type { IAppState } from '~/state/state';
import { DEFAULT_TAB_INDEX, LIST_TAB, SHOPPING_TAB, type Tab } from '~/state/tabs';
import { isCurrentListSharedSelector } from './currentList';

export const tabViewStateSelector = (state: IAppState) => state.uiState.tabViewState;

/** Another customer's list has no shopping tabs. */
export const shouldHideShoppingTabsSelector = isCurrentListSharedSelector;

export const tabListSelector = createSelector(
  [tabViewStateSelector, shouldHideShoppingTabsSelector],
  ({ tabs }, isHidden) => (isHidden ? tabs.filter(({ type }) => type === LIST_TAB) : tabs),
);

const lastUsedIndexSelector = lastUsedShoppingTabIndexSelector(ingressInfoSelector, tabListSelector);

/** `WAITING_FOR_TAB_INDEX` while the tab to open is still being built. */
export function activeTabIndexSelector(state: IAppState): number {
  if (shouldHideShoppingTabsSelector(state)) return DEFAULT_TAB_INDEX;
  return tabViewStateSelector(state).activeTabIndex ?? lastUsedIndexSelector(state) ?? DEFAULT_TAB_INDEX;
}

/** The type of the chosen tab, even while it is hidden. */
export function activeTabTypeSelector(state: IAppState): string | undefined {
  const { tabs, activeTabIndex } = tabViewStateSelector(state);
  return activeTabIndex === undefined ? undefined : tabs[activeTabIndex]?.type;
}

/** `undefined` while the tab to open is still being built. */
export const activeTabSelector = (state: IAppState): Tab | undefined =>
  tabListSelector(state)[activeTabIndexSelector(state)];

/** `false` if the page has no tabs. */
export const isShoppingTabOpenSelector = (state: IAppState): boolean => activeTabSelector(state)?.type === SHOPPING_TAB;

/** The brand of the open shopping tab. */
export const activeBrandIdSelector = (state: IAppState): string | undefined =>
  activeTabSelector(state)?.initialProps?.tabId;

/** The slot of the component registry that fills the main page. */
export const shoppingListTypeSelector = (state: IAppState) =>
  j4InstoreShoppingListTypeSelector(state) ?? 'ShoppingList';
