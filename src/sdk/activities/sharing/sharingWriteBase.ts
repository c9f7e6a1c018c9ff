import type { SdkTools } from '~/sdk/config/tools';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import { ActivityType } from '~/sdk/model/activityType';
import type { EventMetrics } from '~/sdk/model/callerContext';
import type { ListContainer } from '~/sdk/model/lists';
import { isListContainer } from '~/sdk/model/typeGuards';
import { API } from '~/sdk/services/api';
import { AbstractActivity, type Dispatch } from '../activity';
import { activityLifeCycle, additionalBIParam, customBIMetrics, eventName } from '../commonFields';
import { toNamedFields, type ValuesOf } from '../fields';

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
  /**
   * Returns the action that applies the response, or `undefined` if the response lacks the entry: the next read of the
   * list then brings the change.
   */
  createAction: (response: ListContainer) => { readonly type: string } | undefined;
};

/**
 * Sends a list header with one metadata entry, which says what to do with a link or a collaborator. The entry in the
 * response says what was done.
 */
export abstract class SharingWriteBase extends AbstractActivity<ListContainer, ListContainer> {
  static getFields = () => fields;
  readonly listContainer: ListContainer;
  readonly customBIMetrics: EventMetrics | undefined;
  private readonly createAction: SharingSpec['createAction'];

  constructor(tools: SdkTools, { createAction, ...spec }: SharingSpec, values: SharingValues) {
    const given = toNamedFields(values, fields);
    super(tools, { ...spec, activityType: ActivityType.WRITE_LIST_METADATA, service: 'v1' }, given);
    this.createAction = createAction;
    this.listContainer = given.listContainer;
    this.customBIMetrics = given.customBIMetrics ?? undefined;
    this.metricRecorder.addRawData(given.additionalBIParam);
  }

  async remoteEffect() {
    const service = await this.tools.services.v1();
    return service.updateListMetadata(this.listContainer, this.tools.kova.start(API.UPDATE_LIST_METADATA));
  }

  async commit(response: ListContainer, dispatch: Dispatch) {
    const action = this.createAction(response);
    if (action) dispatch(action);
    return response;
  }

  override getListId() {
    return this.listContainer.listInfo.listId;
  }

  protected override addEventData(recorder: SDKMetricEventRecorder) {
    recorder.handleCustomBIMetrics(this.customBIMetrics);
  }
}
