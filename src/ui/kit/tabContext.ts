import { createContext, useContext } from 'react';
import { LIST_TAB, type Tab } from '~/state/tabs';

/** Collapses or expands the header above the tabs. */
export type StartTabHeaderAnimation = (animation: 'COLLAPSE' | 'EXPAND') => void;

type TabContextValue = {
  readonly data: readonly Tab[];
  readonly activeTabIndex: number;
  readonly startTabHeaderAnimation: StartTabHeaderAnimation;
};

/** `undefined` if the list is shown without tabs. */
export const TabContext = createContext<TabContextValue | undefined>(undefined);

/** Also `true` if the list is shown without tabs. */
export function useIsListTabActive(): boolean {
  const tabs = useContext(TabContext);
  return !tabs || tabs.data[tabs.activeTabIndex]?.type === LIST_TAB;
}

/** The tab that contains the component. `undefined` outside tabs. */
export const ParentTabContext = createContext<{ readonly key: string; readonly isOpen: boolean } | undefined>(
  undefined,
);

/** Also `true` outside tabs. */
export const useIsTabOpen = (): boolean => useContext(ParentTabContext)?.isOpen ?? true;
