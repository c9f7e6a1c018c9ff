/**
 * Record analytics events of a single moment through the list SDK. They never reject, and no caller waits for them.
 * Events recorded offline are lost, while those of `AppServices.metrics` are queued. To measure how long something
 * takes, call `startSDKMetricEvent` instead, and end it with `endEvent` or `recordOutcome`.
 */
import type { AppThunk } from '~/actions/thunk';
import type { ListSdk } from '~/sdk/facade/listSdk';
import { PUBLISH_SINK_CONFIG, type PublishSinkConfig } from '~/sdk/metrics/metricsConstants';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import { endEvent, ignoreResult } from './recordOutcome';

const { BOTH_QUARN_OSTREL } = PUBLISH_SINK_CONFIG;

type AddProperties = (event: SDKMetricEventRecorder) => void;

/** Records something that can't fail, such as a tap. */
export const recordSdkEvent =
  (eventName: string, sinks: PublishSinkConfig, addProperties?: AddProperties): AppThunk =>
  (_, __, { listApi }) => {
    const event = listApi.startSDKMetricEvent(eventName, sinks);
    addProperties?.(event);
    ignoreResult(event.recordEvent());
  };

/** Like `recordSdkEvent`, but adds "_success" to the event's name. */
export const recordSdkSuccess =
  (eventName: string, sinks: PublishSinkConfig, addProperties?: AddProperties): AppThunk =>
  (_, __, { listApi }) => {
    const event = listApi.startSDKMetricEvent(eventName, sinks);
    addProperties?.(event);
    endEvent(event);
  };

/** Records only failures: a success has no event. */
export const recordSdkFailure = (
  listApi: ListSdk,
  eventName: string,
  failure: unknown,
  sinks: PublishSinkConfig = BOTH_QUARN_OSTREL,
) => endEvent(listApi.startSDKMetricEvent(eventName, sinks), getFailureMessage(failure) ?? '');

/** Records that a view failed to render and was left out. */
export const recordRenderFailure =
  (viewName: string, error: Error): AppThunk =>
  (_, __, { listApi }) =>
    recordSdkFailure(listApi, EVENT.RENDER_COMPONENT_PREFIX + viewName, error);
