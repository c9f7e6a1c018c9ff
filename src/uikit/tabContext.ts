import { createContext, useContext } from 'react';
import { LIST_TAB, SHOPPING_TAB, type Tab } from '~/state/tabs';

/** Folds the tab header away, or brings it back. */
export type StartTabHeaderAnimation = (animation: 'COLLAPSE' | 'EXPAND') => void;

type TabContextValue = {
  readonly data: readonly Tab[];
  readonly activeTabIndex: number;
  readonly startTabHeaderAnimation: StartTabHeaderAnimation;
};

/** `undefined` where the list is shown without tabs. */
export const TabContext = createContext<TabContextValue | undefined>(undefined);

const useActiveTab = () => {
  const tabs = useContext(TabContext);
  return tabs?.data[tabs.activeTabIndex];
};

export const useIsShoppingTabActive = (): boolean => useActiveTab()?.type === SHOPPING_TAB;

/** A list without tabs around it counts as the list tab. */
export function useIsListTabActive(): boolean {
  const hasTabs = useContext(TabContext) !== undefined;
  const isListTab = useActiveTab()?.type === LIST_TAB;
  return isListTab || !hasTabs;
}
