/** Sends analytics events: at once while online, otherwise when the connection is back. */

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

/** Counts a finished event at once, then sends or queues it. */
export const onLogQuarnOstrelRecorder =
  (event: QueuedMetric): AppThunk<Promise<boolean>> =>
  (dispatch, _, { kova }) => {
    kova.start(event.eventName).recordStatus(event.isSuccess, event.delay);
    return dispatch(publishMetricRecorder(event));
  };

/** Resolves to `true` if all sinks have accepted the event. */
export const publishMetricRecorder =
  (event: QueuedMetric): AppThunk<Promise<boolean>> =>
  async (dispatch) =>
    (await dispatch(publishOrQueue(event))) === 'published';

type Outcome = 'published' | 'postponed' | 'failed';

const publishOrQueue =
  (queued: QueuedMetric): AppThunk<Promise<Outcome>> =>
  async (dispatch, getState, { kova }) => {
    /** Events of a previous customer are not queued: they describe that customer's lists. */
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

/** Sends queued events one by one. Does nothing if it is already running. */
export const onSyncMetricQueue =
  (): AppThunk<Promise<void>> =>
  async (dispatch, getState, { kova }) => {
    if (isSyncingMetricsSelector(getState()) || !shouldProcessMetricQueueSelector(getState())) return;
    dispatch(startMetricSync());
    // Try each event once per run: one without a response would repeat forever.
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
      // The remaining events stay queued for the next run.
    } finally {
      dispatch(endMetricSync());
    }
  };
