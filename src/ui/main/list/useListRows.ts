import { useContext, useEffect, useMemo, useReducer } from 'react';
import { useSelector } from 'react-redux';
import { onMinutePassed } from '~/resources/relativeTime';
import { listDataSelector } from '~/selectors/listPage';
import type { IAppState } from '~/state/state';
import { CompletedSectionContext } from './completedSection';
import { getListRows, type ListRow } from './listRows';

/** Returns the current rows of the list page. */
export function useListRows(): readonly ListRow[] {
  const sections = useListData();
  const { isCompletedSectionExpanded } = useContext(CompletedSectionContext);
  return useMemo(() => getListRows(sections, isCompletedSectionExpanded), [sections, isCompletedSectionExpanded]);
}

/**
 * Returns the sections on the page. Selects them again each minute, because the day filter drops items as time passes.
 * In between, `select` must stay the same function, so that an unchanged state isn't selected again: `listDataSelector`
 * caches one list only. A closed tab has an older list (`FreezeClosedTab`): it and the open tab would take turns in the
 * cache, and re-render each other forever.
 */
function useListData() {
  const [select, replaceSelector] = useReducer(createListDataSelector, undefined, createListDataSelector);
  useEffect(() => onMinutePassed(replaceSelector), []);
  return useSelector(select);
}

const createListDataSelector = () => (state: IAppState) => listDataSelector(state);
