import type { SdkTools } from '~/sdk/config/tools';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import { ActivityType } from '~/sdk/model/activityType';
import type { EventMetrics } from '~/sdk/model/callerFacts';
import type { ListContainer } from '~/sdk/model/lists';
import { isListContainer } from '~/sdk/model/shapes';
import { API } from '~/sdk/services/api';
import { AbstractActivity, type Dispatch } from '../engine/activity';
import { activityLifeCycle, additionalBIParam, customBIMetrics, eventName } from '../engine/commonFields';
import { byName, type ValuesOf } from '../engine/fields';

export const SHARE_LIST_OPERATIONS = {
  UPDATE_SHARE_STATUS: 'UPDATE_SHARE_STATUS',
  DELETE_LINK: 'DELETE_LINK',
  DELETE_LIST_COLLABORATOR: 'DELETE_LIST_COLLABORATOR',
  ADD_LIST_COLLABORATOR: 'ADD_LIST_COLLABORATOR',
} as const;

const fields = [
  ['listContainer', isListContainer],
  eventName,
  additionalBIParam,
  customBIMetrics,
  activityLifeCycle,
] as const;
export type SharingValues = ValuesOf<typeof fields>;

type SharingSpec = {
  className: string;
  operation: keyof typeof SHARE_LIST_OPERATIONS;
  /** The action that takes the answer over; none where the service left the entry out: the next read of the list tells. */
  completion: (answer: ListContainer) => { readonly type: string } | undefined;
};

/**
 * Sends the description of a list with one metadata entry, which says what is to become of a link or a collaborator. The
 * answer's entry says what has.
 */
export abstract class SharingWrite extends AbstractActivity<ListContainer, ListContainer> {
  static getFields = () => fields;
  readonly listContainer: ListContainer;
  readonly customBIMetrics: EventMetrics | undefined;
  private readonly completion: SharingSpec['completion'];

  constructor(tools: SdkTools, { completion, ...spec }: SharingSpec, values: SharingValues) {
    const given = byName(values, fields);
    super(tools, { ...spec, activityType: ActivityType.WRITE_LIST_METADATA, service: 'v1' }, given);
    this.completion = completion;
    this.listContainer = given.listContainer;
    this.customBIMetrics = given.customBIMetrics ?? undefined;
    this.metricRecorder.addRawData(given.additionalBIParam);
  }

  async remoteEffect() {
    const service = await this.tools.services.v1();
    return service.updateListMetadata(this.listContainer, this.tools.kova.start(API.UPDATE_LIST_METADATA));
  }

  async commit(answer: ListContainer, dispatch: Dispatch) {
    const action = this.completion(answer);
    if (action) dispatch(action);
    return answer;
  }

  override getListId() {
    return this.listContainer.listInfo.listId;
  }

  protected override describe(recorder: SDKMetricEventRecorder) {
    recorder.handleCustomBIMetrics(this.customBIMetrics);
  }
}
