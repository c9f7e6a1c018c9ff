import { useCallback, useSyncExternalStore } from 'react';
import { onMinutePassed } from '~/resources/relativeTime';
import { listDataSelector } from '~/state/selectors/listPage';
import { useAppStore } from '~/uikit/appStore';

/** The sections on the page. A filter by days lets go of items while nothing else happens: so the clock counts as news. */
export function useListData() {
  const { subscribe, getState } = useAppStore();
  const subscribeToNews = useCallback(
    (listener: () => void) => {
      const unsubscribers = [subscribe(listener), onMinutePassed(listener)];
      return () => {
        for (const unsubscribe of unsubscribers) unsubscribe();
      };
    },
    [subscribe],
  );
  return useSyncExternalStore(subscribeToNews, () => listDataSelector(getState()));
}
