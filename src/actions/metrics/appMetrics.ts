import type { AppDispatch } from '~/actions/thunk';
import { MetricEventRecorder, type RecorderDependencies } from './metricEventRecorder';
import { onLogQuarnOstrelRecorder } from './metricQueue';

/** Starts the app's analytics events and numbers them. Create one per process. */
export type AppMetrics = {
  /** For Ostrel, and for Quarn if `toQuarn` is set. */
  start(eventName: string, toQuarn?: boolean, startTime?: number, eventVersion?: number): MetricEventRecorder;
  /** For both sinks. */
  startLogQuarn(eventName: string, startTime?: number, eventVersion?: number): MetricEventRecorder;
  /** For Quarn only. */
  startQuarnOnly(eventName: string, startTime?: number): MetricEventRecorder;
};

type Dependencies = Omit<RecorderDependencies, 'getState' | 'publish'> & {
  /** Called at each use: the services are created before the state store. */
  getStore(): { getState: RecorderDependencies['getState']; dispatch: AppDispatch };
};

export function createAppMetrics({ getStore, ...device }: Dependencies): AppMetrics {
  let lastEventId = 0;
  const dependencies: RecorderDependencies = {
    ...device,
    getState: () => getStore().getState(),
    publish: (event) =>
      void getStore()
        .dispatch(onLogQuarnOstrelRecorder(event))
        .catch(() => undefined),
  };

  const start: AppMetrics['start'] = (
    eventName,
    publishToQuarn = false,
    startTime = device.clock.now(),
    eventVersion = 1,
  ) => {
    lastEventId += 1;
    return new MetricEventRecorder(dependencies, {
      eventName,
      eventId: lastEventId,
      startTime,
      eventVersion,
      publishToQuarn,
    });
  };

  return {
    start,
    startLogQuarn: (eventName, startTime, eventVersion) => start(eventName, true, startTime, eventVersion),
    startQuarnOnly: (eventName, startTime) => {
      const recorder = start(eventName, true, startTime);
      recorder.setShouldPublishOstrel(false);
      return recorder;
    },
  };
}
