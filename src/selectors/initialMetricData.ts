/*
 * Collects the basic fields of an analytics event from the state. The list fields start as
 * `UNKNOWN`, and the result of `getListMetricData` is spread last so that it can replace them.
 * Moving the spread up would let the placeholders overwrite the real values.
 */
import { getListMetricData } from '~/sdk/metrics/listMetricData';
import type { MetricData } from '~/sdk/metrics/metricData';
import { currentListIdSelector } from '~/sdk/state/list';
import { isCurrentListDefaultListSelector } from '~/selectors/currentList';
import { isGroupByCategorySelector } from '~/selectors/preferences';
import { directedIdSelector, UNKNOWN } from '~/state/auth';
import type { IAppState } from '~/state/state';

/** The fields of every analytics event, as of its start. */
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
    // The selector has to be called inside the `try`, or its error would reach the caller and the
    // event would be lost.
    return isGroupByCategorySelector(state) ? 'CATEGORY_VIEW' : 'FLAT_LIST_VIEW';
  } catch {
    // Thrown if host modules are missing: record the event all the same.
    return 'UNKNOWN_VIEW';
  }
}
