import type { MetricData } from '~/sdk/metrics/metricData';
import { isNumber, isRecord, isString } from '~/sdk/model/typeGuards';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import { ActionType } from './actionTypes';
import { FORGET_CUSTOMER, type forgetCustomer } from './signIn/forgetCustomer';
import type { IAppState } from './state';

/** A finished event. Plain data, so that it can be stored and sent after a restart. */
export type QueuedMetric = {
  /** Lets the sinks detect an event that they receive twice. */
  readonly metricId: string;
  readonly eventId: number;
  readonly eventName: string;
  /** Appended to the event's name in the payload. */
  readonly suffix: string;
  readonly startTime: number;
  readonly delay: number;
  readonly isSuccess: boolean;
  readonly error?: string | undefined;
  readonly bundleVersion: string;
  readonly metricData: MetricData;
  /** `true` if Quarn has received the event or doesn't need it. */
  readonly isPublishDone: boolean;
  readonly isPublishOstrelDone: boolean;
  readonly numOfRetry: number;
};

export type MetricState = {
  /** Events waiting for a connection, oldest first. */
  readonly metricQueue: readonly QueuedMetric[];
  /** The start of the current offline session. 0 if there is none. */
  readonly offlineStartTime: number;
};

export const initialState: MetricState = { metricQueue: [], offlineStartTime: 0 };

/** An offline session ends with the app, so its start is not stored. Skips queue entries that can't be read. */
export const storedMetric: StoredSliceRules<MetricState> = {
  keep: 'own',
  fields: ['metricQueue'],
  read: ({ metricQueue }) => ({ metricQueue: Array.isArray(metricQueue) ? metricQueue.filter(isQueuedMetric) : [] }),
};

const isQueuedMetric = (value: unknown): value is QueuedMetric =>
  isRecord(value) &&
  isString(value.metricId) &&
  isString(value.eventName) &&
  isString(value.suffix) &&
  isNumber(value.startTime) &&
  isNumber(value.numOfRetry) &&
  isRecord(value.metricData);

export const addToMetricQueue = (metricEventRecorder: QueuedMetric) =>
  ({ type: ActionType.ADD_TO_METRIC_QUEUE, metricEventRecorder }) as const;
export const removeFromMetricQueue = (metricEventRecorder: QueuedMetric) =>
  ({ type: ActionType.REMOVE_FROM_METRIC_QUEUE, metricEventRecorder }) as const;
export const startOfflineSession = (offlineStartTime: number) =>
  ({ type: ActionType.START_OFFLINE_SESSION, offlineStartTime }) as const;
export const endOfflineSession = () => ({ type: ActionType.END_OFFLINE_SESSION }) as const;
export const startMetricSync = () => ({ type: ActionType.START_METRIC_SYNC }) as const;
export const endMetricSync = () => ({ type: ActionType.END_METRIC_SYNC }) as const;

type MetricAction = ReturnType<
  | typeof addToMetricQueue
  | typeof removeFromMetricQueue
  | typeof startOfflineSession
  | typeof endOfflineSession
  | typeof forgetCustomer
>;

export function metricReducer(state = initialState, action: MetricAction): MetricState {
  switch (action.type) {
    case ActionType.ADD_TO_METRIC_QUEUE:
      return { ...state, metricQueue: [...state.metricQueue, action.metricEventRecorder] };
    case ActionType.REMOVE_FROM_METRIC_QUEUE: {
      const { metricId } = action.metricEventRecorder;
      const metricQueue = state.metricQueue.filter((queued) => queued.metricId !== metricId);
      return metricQueue.length === state.metricQueue.length ? state : { ...state, metricQueue };
    }
    case FORGET_CUSTOMER:
      return { ...state, metricQueue: [] };
    case ActionType.START_OFFLINE_SESSION:
      return { ...state, offlineStartTime: action.offlineStartTime };
    case ActionType.END_OFFLINE_SESSION:
      return { ...state, offlineStartTime: 0 };
    default:
      return state;
  }
}

export const metricsQueueSelector = (state: IAppState) => state.metric.metricQueue;
export const metricQueueLengthSelector = (state: IAppState) => state.metric.metricQueue.length;
export const shouldProcessMetricQueueSelector = (state: IAppState) =>
  state.network.isOnline && metricQueueLengthSelector(state) > 0;
export const offlineStartTimeSelector = (state: IAppState) => state.metric.offlineStartTime;
