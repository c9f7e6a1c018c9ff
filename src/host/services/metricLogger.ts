import type { AppModules, NativeClickstreamEvent, NativeMetricEvent } from '~/platform/appModules';
import type { ClickstreamMetricEvent, MetricEvent, MetricLoggerModule } from '~/sdk/model/hostModules';

/** All metrics of the screen use the name under which it is registered. */
const CHANNEL_NAME = 'GvmMobileApp';

export interface HostMetricEvent extends MetricEvent {
  data: NativeMetricEvent;
  addString(name: string, text: string): HostMetricEvent;
  addCounter(name: string, count: number): HostMetricEvent;
  addTimer(name: string, milliseconds: number): HostMetricEvent;
  record(): Promise<unknown>;
}

interface HostClickstreamEvent extends ClickstreamMetricEvent {
  data: NativeClickstreamEvent;
}

export interface MetricLoggerService extends MetricLoggerModule {
  createMetricEvent(): HostMetricEvent;
  recordMetricEvent(event: HostMetricEvent): Promise<unknown>;
}

export function createMetricLoggerService(native: AppModules['MetricLogger']): MetricLoggerService {
  const record = async (event: NativeMetricEvent) => (await native.recordMetricEvent(event)) ?? 'success';
  return {
    DataPointTypeCK: '3',
    createMetricEvent: () => metricEvent(record),
    recordMetricEvent: (event) => record(event.data),
    createClickstreamMetricEvent: clickstreamEvent,
    recordClickstreamMetricEvent: (event: HostClickstreamEvent) => native.recordClickstreamMetricEvent(event.data),
  };
}

function metricEvent(deliver: (event: NativeMetricEvent) => Promise<unknown>): HostMetricEvent {
  const data: NativeMetricEvent = { channel: CHANNEL_NAME, strings: {}, counters: {}, timers: {} };
  const event: HostMetricEvent = {
    data,
    addString(name, text) {
      data.strings[name] = text;
      return event;
    },
    addCounter(name, count) {
      data.counters[name] = count;
      return event;
    },
    addTimer(name, milliseconds) {
      data.timers[name] = milliseconds;
      return event;
    },
    record: () => deliver(data),
  };
  return event;
}

function clickstreamEvent(channel: string): HostClickstreamEvent {
  const event: HostClickstreamEvent = {
    data: { channel, usageInfo: {}, isAnonymous: false, dataPoints: [] },
    setUsageInfo(usageInfo) {
      event.data = { ...event.data, usageInfo };
      return event;
    },
    setAnonymous(isAnonymous) {
      event.data = { ...event.data, isAnonymous };
      return event;
    },
    addDataPoint(point) {
      event.data = { ...event.data, dataPoints: [...event.data.dataPoints, point] };
      return event;
    },
    // Does nothing: `recordClickstreamMetricEvent` sends the event. Sending it here, too, would count each page twice.
    record() {},
  };
  return event;
}
