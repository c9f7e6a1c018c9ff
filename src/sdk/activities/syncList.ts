import type { SdkTools } from '~/sdk/config/tools';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import { ActivityType } from '~/sdk/model/activityType';
import { type Fields, isArrayOf, isRecord, optional } from '~/sdk/model/typeGuards';
import { AbstractActivity } from './activity';
import { activityLifeCycle, additionalBIParam, eventName } from './commonFields';
import { toNamedFields, type ValuesOf } from './fields';

const fields = [
  eventName,
  ['offlineActivities', optional(isArrayOf(isRecord))],
  ['combinedActivities', optional(isArrayOf(isRecord))],
  additionalBIParam,
  activityLifeCycle,
] as const;

/**
 * Collects the data of one replay for its event. It is never queued. Older versions did queue it, with the changes that
 * they were sending inside: `activityUtility` extracts these.
 */
export class SyncListV2Activity extends AbstractActivity<void, void> {
  static getFields = () => fields;
  /** Only set in entries from older versions. */
  readonly combinedActivities: readonly Fields[];
  private readonly actions = new Map<AbstractActivity, number>();

  constructor(tools: SdkTools, ...values: ValuesOf<typeof fields>) {
    const spec = { className: 'SyncListV2Activity', operation: 'SYNC_LIST', service: 'v2' } as const;
    const given = toNamedFields(values, fields);
    super(tools, { ...spec, activityType: ActivityType.SYNC }, given);
    this.combinedActivities = given.combinedActivities ?? [];
  }

  /** Counts the customer's changes, not the requests into which they were merged, nor retries. */
  count(activity: AbstractActivity, numberOfActions: number) {
    if (!this.actions.has(activity)) this.actions.set(activity, numberOfActions);
  }

  async remoteEffect() {}
  async commit() {}

  getMetricRecorder() {
    return this.metricRecorder;
  }

  protected override addEventData(recorder: SDKMetricEventRecorder) {
    recorder.addRawData(this.additionalBIParam);
    recorder.addNumberActions([...this.actions.values()].reduce((sum, count) => sum + count, 0));
  }
}
