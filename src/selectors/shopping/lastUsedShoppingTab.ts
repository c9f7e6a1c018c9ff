/**
 * Customers who come from the voice app see the shopping tab that they used last. The main page waits while that tab is
 * still being built.
 */
import { featureStore } from '~/core/features/current';
import type { IngressInfo } from '~/state/appState';
import type { IAppState } from '~/state/state';
import { type Tab, WAITING_FOR_TAB_INDEX } from '~/state/tabs';

type Selector<Result> = (state: IAppState) => Result;

const NORRA_APP_INGRESS = 'M_0323_zav';

export const isEligibilityCompletedSelector = (state: IAppState): boolean =>
  state.uiState.shoppingTabState.isEligibilityCompleted === true;

const isNorraAppHandoff = ({ query }: IngressInfo) => query.get('ref') === NORRA_APP_INGRESS;

/** Returns `undefined` if the first tab should open. */
export const lastUsedShoppingTabIndexSelector =
  (ingressSelector: Selector<IngressInfo>, tabsSelector: Selector<readonly Tab[]>): Selector<number | undefined> =>
  (state) => {
    const { lastUsedShoppingTab } = state.uiState;
    const isEnabled = featureStore().isTabFrameworkWithShoppingTabEnabledSelector(state);
    if (!lastUsedShoppingTab || !isEnabled || !isNorraAppHandoff(ingressSelector(state))) return undefined;
    const tabIds = tabsSelector(state).map(({ initialProps }) => initialProps?.tabId);
    const index = tabIds.lastIndexOf(lastUsedShoppingTab);
    if (index >= 0) return index;
    return isEligibilityCompletedSelector(state) ? undefined : WAITING_FOR_TAB_INDEX;
  };
