import type { SdkTools } from '~/sdk/config/tools';
import { UNKNOWN } from './metricsConstants';
import { type RecorderTools, SDKMetricEventRecorder } from './sdkMetricEventRecorder';

/** Creates the event recorders of one SDK instance, with consecutive event ids. */
export function createMetrics(tools: RecorderTools & Pick<SdkTools, 'isOnline'>): SdkTools['metrics'] {
  let nextEventId = 0;

  const start: SdkTools['metrics']['start'] = (eventName, sinks, startTime = tools.clock.now(), eventVersion = 1) => {
    const recorder = new SDKMetricEventRecorder(tools, sinks, eventName, startTime, nextEventId);
    nextEventId += 1;
    const { directedId, sessionId, sessionStartTime } = tools.sessionData.getData();
    recorder.metricData = {
      eventVersion,
      directedId: directedId || UNKNOWN,
      isOnline: tools.isOnline(),
      isDefaultList: true,
      listName: UNKNOWN,
      listType: UNKNOWN,
      listId: UNKNOWN,
      sessionId,
      sessionStartTime,
    };
    return recorder;
  };

  const resume: SdkTools['metrics']['resume'] = ({ eventName, publishSinkConfig, startTime, metricData }) =>
    start(eventName, publishSinkConfig, startTime, metricData?.eventVersion);

  return {
    start,
    resume,
    copy: (recorder) => {
      const copied = resume(recorder).populateCustomBIParams(recorder.metricData);
      copied.delay = recorder.delay;
      copied.customer = recorder.customer;
      return copied;
    },
  };
}
