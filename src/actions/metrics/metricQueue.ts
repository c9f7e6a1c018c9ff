/** Sends business events: at once while online, else when the connection is back. */

import type { AppThunk } from '~/actions/thunk';
import { STATUS } from '~/sdk/http/status';
import { MAX_RETRY, SUFFIX } from '~/sdk/metrics/metricsConstants';
import { isAnotherCustomer } from '~/state/auth';
import { getFailureMessage } from '~/state/getFailureMessage';
import type { QueuedMetric } from '~/state/metric';
import {
  addToMetricQueue,
  endMetricSync,
  metricQueueLengthSelector,
  metricsQueueSelector,
  removeFromMetricQueue,
  shouldProcessMetricQueueSelector,
  startMetricSync,
} from '~/state/metric';
import { EVENT } from '~/state/metrics/events';
import { isSyncingMetricsSelector } from '~/state/sync';
import { publishBI } from './publishMetric';

/** What becomes of each finished event: it is counted here and now, and sent or kept. */
export const onLogQuarnOstrelRecorder =
  (event: QueuedMetric): AppThunk<Promise<boolean>> =>
  (dispatch, _, { kova }) => {
    kova.start(event.eventName).recordStatus(event.isSuccess, event.delay);
    return dispatch(publishMetricRecorder(event));
  };

/** Completes with true when every sink that needs the event has it. */
export const publishMetricRecorder =
  (event: QueuedMetric): AppThunk<Promise<boolean>> =>
  async (dispatch) =>
    (await dispatch(publishOrQueue(event))) === 'published';

type Outcome = 'published' | 'postponed' | 'failed';

const publishOrQueue =
  (queued: QueuedMetric): AppThunk<Promise<Outcome>> =>
  async (dispatch, getState, { kova }) => {
    /** Nothing of a former customer is kept: what it tells of their lists is no business of the next one. */
    const isFromAnotherCustomer = () => isAnotherCustomer(getState(), queued.metricData.directedId);
    if (!getState().network.isOnline) {
      if (isFromAnotherCustomer()) return 'failed';
      dispatch(addToMetricQueue(queued));
      return 'postponed';
    }

    const { event, failure } = await dispatch(publishBI(queued));
    if (!failure) return 'published';
    if (isFromAnotherCustomer()) return 'failed';
    if (getFailureMessage(failure.reason) === STATUS.NETWORK_FAILURE.text) {
      dispatch(addToMetricQueue(event));
      return 'postponed';
    }
    if (event.numOfRetry < MAX_RETRY) dispatch(addToMetricQueue({ ...event, numOfRetry: event.numOfRetry + 1 }));
    else kova.start(event.eventName + SUFFIX.TARVIN_FAILURE).record();
    return 'failed';
  };

/** Sends what has waited, one event after another. While it runs, a second call does nothing. */
export const onSyncMetricQueue =
  (): AppThunk<Promise<void>> =>
  async (dispatch, getState, { kova }) => {
    if (isSyncingMetricsSelector(getState()) || !shouldProcessMetricQueueSelector(getState())) return;
    dispatch(startMetricSync());
    // Tried again at once, an event that nobody answers would go round for ever.
    const postponed = new Set<string>();
    const next = () =>
      shouldProcessMetricQueueSelector(getState())
        ? metricsQueueSelector(getState()).find(({ metricId }) => !postponed.has(metricId))
        : undefined;
    try {
      kova.start(EVENT.METRIC_QUEUE_SIZE).record(metricQueueLengthSelector(getState()));
      for (let event = next(); event; event = next()) {
        dispatch(removeFromMetricQueue(event));
        if ((await dispatch(publishOrQueue(event))) === 'postponed') postponed.add(event.metricId);
      }
    } catch {
      // What is left waits for the next run.
    } finally {
      dispatch(endMetricSync());
    }
  };
