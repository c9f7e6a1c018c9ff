/** Reads through the v1 API: all lists with their items, or one. */

import type { SdkTools } from '~/sdk/config/tools';
import type { QueryParameters } from '~/sdk/http/dataService';
import { ActivityType } from '~/sdk/model/activityType';
import type { EventMetrics, RequestContext } from '~/sdk/model/callerContext';
import type { AllLists, IFullList } from '~/sdk/model/lists';
import { isBoolean, isRecord, isString, optional, type TypeGuard } from '~/sdk/model/typeGuards';
import { API } from '~/sdk/services/api';
import type { TarvinRESTService } from '~/sdk/services/listServiceV1';
import {
  type FetchListItemsResponse,
  fetchListItemsByListIdComplete,
  fetchListItemsComplete,
} from '~/sdk/state/listActions';
import type { BaseFields, Dispatch, GetState } from '../../activity';
import { activityLifeCycle, additionalBIParam, contextHeader, customBIMetrics, eventName } from '../../commonFields';
import { toNamedFields, type ValuesOf } from '../../fields';
import { isQuery, ReadActivity } from './readActivity';

/** Which product recommendations to copy from the cached lists to the new ones. */
export type MergeOptions = NonNullable<FetchListItemsResponse['extraArguments']>;
const isMergeOptions: TypeGuard<MergeOptions> = (value): value is MergeOptions =>
  isRecord(value) && optional(isBoolean)(value.shouldCopyAllBrands) && optional(isString)(value.brandId);

const allListsFields = [
  eventName,
  contextHeader,
  additionalBIParam,
  ['mergeOptions', optional(isMergeOptions)],
  ['requestOptions', optional(isQuery)],
  activityLifeCycle,
] as const;

export class GetListItemsActivity extends ReadActivity<AllLists> {
  static getFields = () => allListsFields;
  readonly mergeOptions: MergeOptions | undefined;
  readonly requestOptions: QueryParameters | undefined;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof allListsFields>) {
    const given = toNamedFields(values, allListsFields);
    super(tools, { className: 'GetListItemsActivity', operation: 'GET', service: 'v1' }, given);
    this.mergeOptions = given.mergeOptions ?? undefined;
    this.requestOptions = given.requestOptions ?? undefined;
  }

  async remoteEffect() {
    const service = await this.tools.services.v1();
    return service.getListItems(this.tools.kova.start(API.GET_LIST_ITEMS), this.contextHeader, this.requestOptions);
  }

  async commit(allLists: AllLists, dispatch: Dispatch, getState: GetState) {
    dispatch(fetchListItemsComplete({ allLists, status: true, syncing: false, extraArguments: this.mergeOptions }));
    this.metricRecorder.addAllListProperties(getState());
    return allLists;
  }
}

export type OneListFields = BaseFields & {
  readonly listId: string;
  readonly contextHeader?: RequestContext | null | undefined;
  readonly customBIMetrics?: EventMetrics | null | undefined;
  readonly queryParameters?: QueryParameters | null | undefined;
};

/** Shares the class name of `GetListItemsActivity`. That is safe: reads are never stored. */
export abstract class OneListRead extends ReadActivity<IFullList> {
  readonly listId: string;
  readonly queryParameters: QueryParameters | undefined;

  constructor(tools: SdkTools, activityType: ActivityType, given: OneListFields) {
    const spec = { className: 'GetListItemsActivity', operation: 'GET', service: 'v1', activityType } as const;
    super(tools, spec, { ...given, activityLifeCycle: undefined });
    this.listId = given.listId;
    this.queryParameters = given.queryParameters ?? undefined;
  }

  async remoteEffect() {
    const client = await this.getClient();
    const counter = this.tools.kova.start(API.GET_LIST_ITEMS);
    return client.getListItemsById(this.listId, counter, this.contextHeader, this.queryParameters);
  }

  async commit(list: IFullList, dispatch: Dispatch, getState: GetState) {
    dispatch(fetchListItemsByListIdComplete(list, true, false));
    this.metricRecorder.addAllListProperties(getState());
    return list;
  }

  override getListId() {
    return this.listId;
  }

  protected getClient(): Promise<TarvinRESTService> {
    return this.tools.services.v1();
  }
}

export const startOfOneListFields = [
  ['listId', isString],
  eventName,
  contextHeader,
  additionalBIParam,
  customBIMetrics,
  ['queryParameters', optional(isQuery)],
] as const;
const oneListFields = [...startOfOneListFields, activityLifeCycle] as const;

export class GetListItemsByListIdActivity extends OneListRead {
  static getFields = () => oneListFields;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof oneListFields>) {
    super(tools, ActivityType.READ_LIST_DATA, toNamedFields(values, oneListFields));
  }
}
