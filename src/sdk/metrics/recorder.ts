import type { RandomBytes } from '~/platform/ports';
import { uuidV4 } from '~/platform/uuid';
import type { MetricData, RawData } from './metricData';
import type { PublishSinkConfig } from './metricsConstants';

/** One business event from its beginning to its report. */
export class Recorder {
  /** How often it was sent again. */
  numOfRetry = 0;
  metricData: MetricData = {};
  private id: string | undefined;

  constructor(
    private readonly randomBytes: RandomBytes,
    readonly publishSinkConfig: PublishSinkConfig,
    readonly eventName: string,
    readonly startTime: number,
  ) {}

  /** By this id the sinks know an event that reaches them twice. Made when it is first needed: many events never are. */
  get metricId(): string {
    this.id ??= uuidV4(this.randomBytes);
    return this.id;
  }

  addRawData(record: RawData | null | undefined): this {
    if (record) this.set({ eventInfo: { ...this.metricData.eventInfo, ...record } });
    return this;
  }

  protected set(facts: MetricData): this {
    Object.assign(this.metricData, facts);
    return this;
  }
}
