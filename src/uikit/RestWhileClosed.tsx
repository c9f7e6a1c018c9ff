import { type ReactNode, useContext, useState } from 'react';
import { Provider } from 'react-redux';
import type { AppStore } from '~/actions/thunk';
import { openTabSelector } from '~/selectors/tabs';
import { tabKey } from '~/state/tabs';
import { useAppStore } from './appStore';
import { TabPlaceContext } from './tabContext';

/**
 * While the tab around it is closed, the content sees the state as it was before: it neither draws nor moves, and opens as
 * the customer left it. React's `Activity` does not serve here: what it shows again may have missed changes of the store
 * (issue 27670 of React), and iPhones throw away the web pages that it hides.
 */
export function RestWhileClosed({ children }: { children: ReactNode }) {
  const key = useContext(TabPlaceContext)?.key;
  const store = useAppStore();
  const [resting] = useState(() => (key === undefined ? store : createRestingStore(store, key)));
  return <Provider store={resting}>{children}</Provider>;
}

function createRestingStore<Store extends AppStore>(store: Store, key: string): Store {
  let latest = store.getState();
  let seen = latest;
  function isOpen(): boolean {
    const tab = openTabSelector(store.getState());
    return tab !== undefined && tabKey(tab) === key;
  }
  return {
    ...store,
    getState() {
      if (store.getState() !== latest) {
        latest = store.getState();
        if (isOpen()) seen = latest;
      }
      return seen;
    },
    subscribe: (listener) => store.subscribe(() => isOpen() && listener()),
  };
}
