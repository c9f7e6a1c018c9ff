import type { SdkTools } from '~/sdk/config/tools';
import { ActivityType } from '~/sdk/model/activityType';
import type { ListContainer, ListInfo } from '~/sdk/model/lists';
import { type ActivitySpec, type BaseFields, ListWriteActivity } from '../activity';
import { activityLifeCycle, additionalBIParam, eventName } from '../commonFields';

export const LIST_OPERATIONS = {
  CREATE: 'CREATE',
  UPDATE: 'UPDATE',
  DELETE: 'DELETE',
  CLEAR: 'CLEAR',
  GET: 'GET',
} as const;

/** The last fields of most list activities. */
export const eventFields = [eventName, additionalBIParam, activityLifeCycle] as const;

/** What creating, renaming, deleting and clearing a list have in common. */
export abstract class ListWriteBase<Result, CallerResult> extends ListWriteActivity<Result, CallerResult> {
  constructor(tools: SdkTools, spec: Omit<ActivitySpec, 'activityType'>, given: BaseFields) {
    super(tools, { ...spec, activityType: ActivityType.WRITE_LIST_DATA }, given);
    this.metricRecorder.addRawData(given.additionalBIParam);
  }
}

export const withListInfo = (container: ListContainer, listInfo: ListInfo): ListContainer => ({
  ...container,
  listInfo,
});
