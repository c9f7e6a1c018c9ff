/** Reads the items of one list through the v2 API: a single page or all. */

import type { SdkTools } from '~/sdk/config/tools';
import type { QueryParameters } from '~/sdk/http/dataService';
import type { EventMetrics, RequestContext } from '~/sdk/model/callerContext';
import type { FullListV2, ItemInfoV2 } from '~/sdk/model/itemsV2';
import type { IFullList } from '~/sdk/model/lists';
import { transformFullListContainerToIFullList } from '~/sdk/model/listTransform';
import { type Fields, isBoolean, isRecord, isString, optional } from '~/sdk/model/typeGuards';
import { API } from '~/sdk/services/api';
import {
  fetchAllListItemsByListIdV2Complete,
  fetchPaginatedListItemsByListIdV2Complete,
} from '~/sdk/state/listActions';
import type { BaseFields, Dispatch, GetState } from '../../activity';
import { activityLifeCycle, additionalBIParam, contextHeader, customBIMetrics, eventName } from '../../commonFields';
import { toNamedFields, type ValuesOf } from '../../fields';
import { isQuery, ReadActivity } from './readActivity';

/** Which attributes to return and, for a further page, where it starts. */
export type ItemsRequestBody = Fields & { readonly nextToken?: string | null | undefined };
const isItemsRequestBody = (value: unknown): value is ItemsRequestBody =>
  isRecord(value) && optional(isString)(value.nextToken);

type BaseReadFields = BaseFields & {
  readonly listId: string;
  readonly className: string;
  readonly isActiveList: boolean;
  readonly contextHeader?: RequestContext | null | undefined;
  readonly customBIMetrics?: EventMetrics | null | undefined;
  readonly requestBodyParameters?: ItemsRequestBody | null | undefined;
};

abstract class GetListItemsByIdV2BaseActivity<Result> extends ReadActivity<Result> {
  readonly listId: string;
  /** Whether the list becomes the current one. */
  readonly isActiveList: boolean;
  readonly requestBodyParameters: ItemsRequestBody | undefined;

  constructor(tools: SdkTools, given: BaseReadFields) {
    super(tools, { className: given.className, operation: 'GET', service: 'v2' }, given);
    this.listId = given.listId;
    this.isActiveList = given.isActiveList;
    this.requestBodyParameters = given.requestBodyParameters ?? undefined;
  }

  override getListId() {
    return this.listId;
  }
}

const startOfFields = [
  ['listId', isString],
  eventName,
  ['isActiveList', isBoolean],
  contextHeader,
  additionalBIParam,
  customBIMetrics,
] as const;
const endOfFields = [
  ['requestBodyParameters', optional(isItemsRequestBody)],
  ['className', isString],
  activityLifeCycle,
] as const;

const pageFields = [...startOfFields, ['queryParameters', optional(isQuery)], ...endOfFields] as const;

export class GetPaginatedListItemsByIdV2Activity extends GetListItemsByIdV2BaseActivity<IFullList | undefined> {
  static getFields = () => pageFields;
  readonly queryParameters: QueryParameters | undefined;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof pageFields>) {
    const given = toNamedFields(values, pageFields);
    super(tools, given);
    this.queryParameters = given.queryParameters ?? undefined;
  }

  async remoteEffect(_dispatch: Dispatch, getState: GetState) {
    if (!this.shouldMakeGetListItemsCall(getState)) return undefined;
    const service = await this.tools.services.v2();
    const counter = this.tools.kova.start(API.GET_LIST_ITEMS);
    const { listId, contextHeader, queryParameters, requestBodyParameters } = this;
    return transformFullListContainerToIFullList(
      await service.getListItems(listId, counter, contextHeader, queryParameters, requestBodyParameters),
    );
  }

  async commit(page: IFullList | undefined, dispatch: Dispatch) {
    const token = this.requestBodyParameters?.nextToken ?? undefined;
    if (page) dispatch(fetchPaginatedListItemsByListIdV2Complete(this.isActiveList, page, token));
    return page;
  }

  /** A further page is only of use if it starts where the cached pages end. */
  private shouldMakeGetListItemsCall(getState: GetState): boolean {
    const token = this.requestBodyParameters?.nextToken;
    return !token || token === this.fetchNextTokenFromState(getState);
  }

  private fetchNextTokenFromState(getState: GetState): string | undefined {
    return getState().list.allLists.get(this.listId)?.nextToken;
  }
}

const allPagesFields = [...startOfFields, ...endOfFields] as const;
const PAGE_SIZE = 100;

export class GetAllListItemsByIdV2Activity extends GetListItemsByIdV2BaseActivity<IFullList> {
  static getFields = () => allPagesFields;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof allPagesFields>) {
    super(tools, toNamedFields(values, allPagesFields));
  }

  async remoteEffect() {
    const service = await this.tools.services.v2();
    const counter = this.tools.kova.start(API.GET_LIST_ITEMS);
    // An item that changes during the read can be on two pages: the later one is newer.
    const items = new Map<string, ItemInfoV2>();
    // A service that returns the same token twice would keep us reading forever.
    const pagesRead = new Set<string>();
    let body = this.requestBodyParameters;
    let page: FullListV2;
    do {
      if (body?.nextToken) pagesRead.add(body.nextToken);
      page = await service.getListItems(this.listId, counter, this.contextHeader, { limit: PAGE_SIZE }, body);
      for (const item of page.itemInfoList) items.set(item.itemId, item);
      body = { ...body, nextToken: page.nextToken };
    } while (page.nextToken && !pagesRead.has(page.nextToken));
    return transformFullListContainerToIFullList({ listInfo: page.listInfo, itemInfoList: [...items.values()] });
  }

  async commit(list: IFullList, dispatch: Dispatch) {
    dispatch(fetchAllListItemsByListIdV2Complete(this.isActiveList, list));
    return list;
  }
}
