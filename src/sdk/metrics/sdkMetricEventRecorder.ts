import type { SdkTools } from '../config/tools';
import { STATUS } from '../http/status';
import { areDifferentCustomers } from '../model/directedId';
import { API } from '../services/api';
import { MetricDataRecorder } from './metricDataRecorder';
import { CALL_OSTREL, LIST_SDK_PREFIX, PUBLISH_SINK_CONFIG, type PublishSinkConfig, SUFFIX } from './metricsConstants';
import { createILogEventRequest, createIOstrelRequest } from './sinkRecords';

export type RecorderTools = Pick<
  SdkTools,
  'clock' | 'randomBytes' | 'sessionData' | 'kova' | 'services' | 'getQueueOwner'
>;

/** The fields of a stored recorder that `resume` needs. */
export type SavedRecorder = Pick<SDKMetricEventRecorder, 'eventName' | 'publishSinkConfig' | 'startTime'> & {
  metricData?: { eventVersion?: number } | undefined;
};

const failureSuffixes: Readonly<Record<string, string>> = {
  [STATUS.AUTHENTICATION_FAILURE.text]: SUFFIX.KOVA_AUTH_FAILURE,
  [STATUS.NETWORK_FAILURE.text]: SUFFIX.KOVA_NETWORK_FAILURE,
};

/**
 * Times one analytics event, and publishes it to the host's operational metrics and to the analytics sinks. If
 * publishing fails, it can be repeated: a sink that has accepted the event doesn't get it again.
 */
export class SDKMetricEventRecorder extends MetricDataRecorder {
  suffix = '';
  isPublishToOstrelDone = false;
  isPublishToQuarnDone = false;
  isOptimistic = false;
  isSuccess: boolean | undefined;
  delay: number | undefined;
  error: string | undefined;
  /**
   * Directed id of the customer at the time of the event. The event must not be sent with the next customer's token.
   */
  customer: string | undefined;
  private metricPrefix = LIST_SDK_PREFIX;
  private optimisticMetricPrefix = `${LIST_SDK_PREFIX}OPTIMISTIC_`;

  constructor(
    private readonly tools: RecorderTools,
    readonly publishSinkConfig: PublishSinkConfig,
    eventName: string,
    startTime: number,
    readonly eventId: number,
  ) {
    super(tools.randomBytes, eventName, startTime);
  }

  useV2KovaMetricPrefix(): void {
    this.metricPrefix = `${LIST_SDK_PREFIX}V2_`;
    this.optimisticMetricPrefix = `${LIST_SDK_PREFIX}OPTIMISTIC_V2_`;
  }

  setDelay(milliseconds: number): void {
    this.delay = milliseconds;
  }

  addFailureEventReason(error: string): this {
    this.error = error;
    return this;
  }

  recordSuccess(publishKOVA?: boolean, publishBI?: boolean): Promise<void> {
    this.suffix = SUFFIX.SUCCESS;
    return this.recordDone(true, publishKOVA, publishBI);
  }

  recordFailure(error: string, publishKOVA?: boolean, publishBI?: boolean): Promise<void> {
    this.suffix = failureSuffixes[error] ?? SUFFIX.FAILURE;
    this.error = error;
    return this.recordDone(false, publishKOVA, publishBI);
  }

  recordEvent(): Promise<void> {
    this.suffix = '';
    return this.recordDone(true);
  }

  recordOptimisticSuccess(): void {
    this.isOptimistic = true;
    this.publishKOVA();
  }

  async recordDone(isSuccess: boolean, publishKOVA = true, publishBI = true): Promise<void> {
    this.isOptimistic = false;
    this.isSuccess = isSuccess;
    this.customer ??= this.tools.getQueueOwner();
    this.delay ||= this.elapsed();
    if (publishKOVA) this.publishKOVA();
    if (publishBI) await this.publishBI();
  }

  publishKOVA(): void {
    const prefix = this.isOptimistic ? this.optimisticMetricPrefix : this.metricPrefix;
    const elapsed = this.isOptimistic ? this.elapsed() : this.delay;
    this.tools.kova.start(prefix + this.eventName).recordStatusWithSuffix(this.isSuccess, this.suffix, elapsed);
  }

  /** Publishes to Ostrel, then to Quarn, where the payload says if Ostrel has failed. Rejects with the last error. */
  async publishBI(): Promise<void> {
    const { OSTREL_ONLY, QUARN_ONLY } = PUBLISH_SINK_CONFIG;
    const failures: unknown[] = [];
    if (!this.isPublishToOstrelDone && this.publishSinkConfig !== QUARN_ONLY) {
      await this.publishToOstrel().catch((error) => failures.push(error));
    }
    if (!this.isPublishToQuarnDone && this.publishSinkConfig !== OSTREL_ONLY) {
      await this.publishToQuarn(failures.length > 0).catch((error) => failures.push(error));
    }
    if (failures.length > 0) throw failures.at(-1);
  }

  private async publishToOstrel() {
    // Drop it: it would be sent with the current customer's token.
    if (areDifferentCustomers(this.metricData.directedId, this.tools.sessionData.getData().directedId)) return;
    const service = await this.tools.services.v1(this.customer);
    const counter = this.tools.kova.start(CALL_OSTREL);
    await service.publishOstrel(createIOstrelRequest(this, this.tools.sessionData.getData()), counter);
    this.isPublishToOstrelDone = true;
  }

  private async publishToQuarn(hasOstrelFailed: boolean) {
    const service = await this.tools.services.v1(this.customer);
    const counter = this.tools.kova.start(API.LOG_EVENTS);
    const request = createILogEventRequest(this, this.tools.sessionData.getData());
    const mark = hasOstrelFailed ? { useCase: 'impact_analysis_ostrel_blocker' } : {};
    await service.logEvents({ ...request, ...mark }, counter);
    this.isPublishToQuarnDone = true;
  }

  private elapsed() {
    return this.tools.clock.now() - this.startTime;
  }
}
