import { type ReactNode, useContext, useState } from 'react';
import { Provider } from 'react-redux';
import type { AppStore } from '~/actions/thunk';
import { activeTabSelector } from '~/selectors/tabs';
import { tabKey } from '~/state/tabs';
import { useAppStore } from './appStore';
import { ParentTabContext } from './tabContext';

/**
 * Freezes the content of a closed tab: it keeps the last state, doesn't re-render, and reopens as the customer left it.
 * React's `Activity` doesn't work here: content that it shows again may have missed store updates (React issue 27670),
 * and iOS discards the web pages that it hides.
 */
export function FreezeClosedTab({ children }: { children: ReactNode }) {
  const key = useContext(ParentTabContext)?.key;
  const store = useAppStore();
  const [freezableStore] = useState(() => (key === undefined ? store : createFreezableStore(store, key)));
  return <Provider store={freezableStore}>{children}</Provider>;
}

function createFreezableStore<Store extends AppStore>(store: Store, key: string): Store {
  let latest = store.getState();
  let visibleState = latest;
  function isOpen(): boolean {
    const tab = activeTabSelector(store.getState());
    return tab !== undefined && tabKey(tab) === key;
  }
  return {
    ...store,
    getState() {
      if (store.getState() !== latest) {
        latest = store.getState();
        if (isOpen()) visibleState = latest;
      }
      return visibleState;
    },
    subscribe: (listener) => store.subscribe(() => isOpen() && listener()),
  };
}
