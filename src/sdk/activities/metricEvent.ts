import type { SdkTools } from '~/sdk/config/tools';
import { METRIC_EVENT_PUBLISH_STATUS } from '~/sdk/metrics/metricsConstants';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import { ActivityType } from '~/sdk/model/activityType';
import { isNumber, isRecord, isString, optional } from '~/sdk/model/typeGuards';
import { AbstractActivity } from './activity';
import { activityLifeCycle } from './commonFields';
import { toNamedFields, type ValuesOf } from './fields';
import { ITEM_OPERATIONS } from './items/writes/operations';

type SavedEvent = Parameters<SdkTools['metrics']['copy']>[0];
const isEvent = (value: unknown): value is SDKMetricEventRecorder | SavedEvent =>
  isRecord(value) &&
  isString(value.eventName) &&
  isNumber(value.publishSinkConfig) &&
  isNumber(value.startTime) &&
  isRecord(value.metricData) &&
  optional(isNumber)(value.delay);

const fields = [
  ['event', isEvent],
  ['publishStatus', isNumber],
  ['failure', optional(isString)],
  activityLifeCycle,
] as const;

/** Publishes one analytics event, which stays queued while offline. */
export class MetricActivity extends AbstractActivity<void> {
  static getFields = () => fields;
  readonly publishStatus: number;
  readonly failure: string | undefined;
  private readonly recorder: SDKMetricEventRecorder;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof fields>) {
    const given = toNamedFields(values, fields);
    const spec = { className: 'MetricActivity', operation: ITEM_OPERATIONS.METRIC, service: 'v1' } as const;
    super(tools, { ...spec, activityType: ActivityType.METRIC }, { ...given, eventName: given.event.eventName });
    this.publishStatus = given.publishStatus;
    this.failure = given.failure ?? undefined;
    this.recorder = 'publishBI' in given.event ? given.event : tools.metrics.copy(given.event);
  }

  /** The stored part of the recorder. */
  get event(): SavedEvent {
    const { eventName, publishSinkConfig, startTime, metricData, delay } = this.recorder;
    return { eventName, publishSinkConfig, startTime, metricData, delay };
  }

  /** A retry only publishes to the sinks that have not accepted the event: the operational counter has counted it. */
  async remoteEffect() {
    const isFirst = this.recorder.isSuccess === undefined;
    if (this.publishStatus === METRIC_EVENT_PUBLISH_STATUS.SUCCESS) await this.recorder.recordSuccess(isFirst);
    else await this.recorder.recordFailure(this.failure ?? '', isFirst);
  }

  async commit() {}

  // Publishing the event is the whole work, so it records no event of its own.
  override async optimisticMetric() {}
  override async metric() {}
}
