import { useContext, useEffect, useMemo, useReducer } from 'react';
import { useSelector } from 'react-redux';
import { onMinutePassed } from '~/resources/relativeTime';
import { listDataSelector } from '~/selectors/listPage';
import type { IAppState } from '~/state/state';
import { CompletedSectionContext } from './completedSection';
import { getListRows, type ListRow } from './listRows';

/** What the list page shows at the moment, row by row. */
export function useListRows(): readonly ListRow[] {
  const sections = useListData();
  const { isCompletedSectionExpanded } = useContext(CompletedSectionContext);
  return useMemo(() => getListRows(sections, isCompletedSectionExpanded), [sections, isCompletedSectionExpanded]);
}

/**
 * The sections on the page. A filter by days lets go of items while nothing else happens, so they are asked for anew each
 * minute; between, an unchanged state must not be asked again. The selector remembers one list only, and the list of a
 * resting tab would take turns with the open one for ever, each the news of the other.
 */
function useListData() {
  const [select, replaceSelector] = useReducer(createListDataSelector, undefined, createListDataSelector);
  useEffect(() => onMinutePassed(replaceSelector), []);
  return useSelector(select);
}

const createListDataSelector = () => (state: IAppState) => listDataSelector(state);
