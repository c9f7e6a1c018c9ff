import { useCallback, useContext, useMemo, useSyncExternalStore } from 'react';
import { onMinutePassed } from '~/resources/relativeTime';
import { listDataSelector } from '~/selectors/listPage';
import { useAppStore } from '~/uikit/appStore';
import { CompletedSectionContext } from './completedSection';
import { getListRows, type ListRow } from './listRows';

/** What the list page shows at the moment, row by row. */
export function useListRows(): readonly ListRow[] {
  const sections = useListData();
  const { isCompletedSectionExpanded } = useContext(CompletedSectionContext);
  return useMemo(() => getListRows(sections, isCompletedSectionExpanded), [sections, isCompletedSectionExpanded]);
}

/** The sections on the page. A filter by days lets go of items while nothing else happens: so the clock counts as news. */
function useListData() {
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
