import { getListMetricData } from '~/sdk/metrics/listMetricData';
import type { MetricData } from '~/sdk/metrics/metricData';
import { currentListIdSelector } from '~/sdk/state/list';
import { isCurrentListDefaultListSelector } from '~/selectors/currentList';
import { isGroupByCategorySelector } from '~/selectors/preferences';
import { directedIdSelector, UNKNOWN } from '~/state/auth';
import type { IAppState } from '~/state/state';

/** What every event tells of the moment at which it began. */
export const getInitialMetricData = (state: IAppState, eventVersion: number): MetricData => ({
  eventVersion,
  directedId: directedIdSelector(state),
  isOnline: state.network.isOnline,
  isDefaultList: isCurrentListDefaultListSelector(state),
  listName: UNKNOWN,
  listType: UNKNOWN,
  listId: UNKNOWN,
  listViewType: listViewType(state),
  sessionId: state.appState.sessionId,
  sessionStartTime: state.appState.sessionStartTime,
  ...getListMetricData(currentListIdSelector(state), state),
});

function listViewType(state: IAppState): string {
  try {
    return isGroupByCategorySelector(state) ? 'CATEGORY_VIEW' : 'FLAT_LIST_VIEW';
  } catch {
    // The host's modules may be missing.
    return 'UNKNOWN_VIEW';
  }
}
