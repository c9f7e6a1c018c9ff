/** Business events that go out by way of the list SDK. None of them is waited for. */

import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG, type PublishSinkConfig } from '~/sdk/metrics/metricsConstants';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import { EVENT } from '~/state/metrics/events';

const { BOTH_QUARN_OSTREL } = PUBLISH_SINK_CONFIG;

/** Something happened, with neither success nor failure to tell. */
export const recordSdkEvent =
  (eventName: string, sinks: PublishSinkConfig, facts?: (event: SDKMetricEventRecorder) => void): AppThunk =>
  (_, __, { listApi }) => {
    const event = listApi.startSDKMetricEvent(eventName, sinks);
    facts?.(event);
    event.recordEvent().catch(() => undefined);
  };

/** A view could not be drawn and was left out. */
export const recordRenderFailure =
  (viewName: string, { message }: Error): AppThunk =>
  (_, __, { listApi }) => {
    const event = listApi.startSDKMetricEvent(EVENT.RENDER_COMPONENT_PREFIX + viewName, BOTH_QUARN_OSTREL);
    event.recordFailure(message).catch(() => undefined);
  };
