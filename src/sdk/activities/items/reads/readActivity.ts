import type { SdkTools } from '~/sdk/config/tools';
import type { QueryParameters } from '~/sdk/http/dataService';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import { ActivityType } from '~/sdk/model/activityType';
import type { EventMetrics, RequestContext } from '~/sdk/model/callerContext';
import { isBoolean, isNumber, isRecord, isString } from '~/sdk/model/typeGuards';
import { AbstractActivity, type ActivitySpec, type BaseFields } from '../../activity';

type ReadFields = BaseFields & {
  readonly contextHeader?: RequestContext | null | undefined;
  readonly customBIMetrics?: EventMetrics | null | undefined;
};

/** A read changes the state only once it succeeds. */
export abstract class ReadActivity<Result> extends AbstractActivity<Result, Result> {
  /** Where the customer shops. */
  readonly contextHeader: RequestContext | undefined;
  readonly customBIMetrics: EventMetrics | undefined;

  constructor(tools: SdkTools, spec: Omit<ActivitySpec, 'activityType'> & Partial<ActivitySpec>, given: ReadFields) {
    super(tools, { activityType: ActivityType.READ_LIST_DATA, ...spec }, given);
    this.contextHeader = given.contextHeader ?? undefined;
    this.customBIMetrics = given.customBIMetrics ?? undefined;
    this.metricRecorder.addRawData(given.additionalBIParam);
  }

  override async optimisticMetric() {}

  override staysQueued() {
    return false;
  }

  protected override addEventData(recorder: SDKMetricEventRecorder) {
    recorder.handleCustomBIMetrics(this.customBIMetrics);
  }
}

const isPlain = (value: unknown) => value === undefined || isString(value) || isNumber(value) || isBoolean(value);
export const isQuery = (value: unknown): value is QueryParameters =>
  isRecord(value) && Object.values(value).every(isPlain);
