/** Business events that go out by way of the list SDK. None of them is waited for. */

import type { AppThunk } from '~/actions/thunk';
import type { ListSdk } from '~/sdk/facade/listSdk';
import { PUBLISH_SINK_CONFIG, type PublishSinkConfig } from '~/sdk/metrics/metricsConstants';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import { endEvent, ignoreResult } from './recordOutcome';

const { BOTH_QUARN_OSTREL } = PUBLISH_SINK_CONFIG;

/** Something happened, with neither success nor failure to tell. */
export const recordSdkEvent =
  (eventName: string, sinks: PublishSinkConfig, addProperties?: (event: SDKMetricEventRecorder) => void): AppThunk =>
  (_, __, { listApi }) => {
    const event = listApi.startSDKMetricEvent(eventName, sinks);
    addProperties?.(event);
    ignoreResult(event.recordEvent());
  };

/** An event for what only counts when it goes wrong. */
export const recordSdkFailure = (
  listApi: ListSdk,
  eventName: string,
  failure: unknown,
  sinks: PublishSinkConfig = BOTH_QUARN_OSTREL,
) => endEvent(listApi.startSDKMetricEvent(eventName, sinks), getFailureMessage(failure) ?? '');

/** A view could not be drawn and was left out. */
export const recordRenderFailure =
  (viewName: string, error: Error): AppThunk =>
  (_, __, { listApi }) =>
    recordSdkFailure(listApi, EVENT.RENDER_COMPONENT_PREFIX + viewName, error);
