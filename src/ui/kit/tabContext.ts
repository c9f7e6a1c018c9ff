import { createContext, useContext } from 'react';
import { LIST_TAB, type Tab } from '~/state/tabs';

/** Folds the tab header away, or brings it back. */
export type StartTabHeaderAnimation = (animation: 'COLLAPSE' | 'EXPAND') => void;

type TabContextValue = {
  readonly data: readonly Tab[];
  readonly activeTabIndex: number;
  readonly startTabHeaderAnimation: StartTabHeaderAnimation;
};

/** `undefined` where the list is shown without tabs. */
export const TabContext = createContext<TabContextValue | undefined>(undefined);

/** A list without tabs around it counts as the list tab. */
export function useIsListTabActive(): boolean {
  const tabs = useContext(TabContext);
  return !tabs || tabs.data[tabs.activeTabIndex]?.type === LIST_TAB;
}

/** The tab in which a component stands, by its key. */
export const ParentTabContext = createContext<{ readonly key: string; readonly isOpen: boolean } | undefined>(
  undefined,
);

/** What stands in no tab is never closed. */
export const useIsTabOpen = (): boolean => useContext(ParentTabContext)?.isOpen ?? true;
