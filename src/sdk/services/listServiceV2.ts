import type { RequestContext } from '~/sdk/model/callerContext';
import { isRecord } from '~/sdk/model/typeGuards';
import type { KOVARecorder } from '../config/kovaRecorder';
import type { QueryParameters } from '../http/dataService';
import type {
  CreateItemsRequestBody,
  CreateListItemsResponseModel,
  FullListV2,
  ItemInfoV2,
  ListInfoV2,
  ListsV2,
  UpdateItemRequestBody,
} from '../model/itemsV2';
import type { ListInfo } from '../model/lists';
import { readFullListV2, readItemFailure, readItemInfoV2, readListInfoV2 } from '../model/readItemsV2';
import { fieldsOf, readEach } from '../model/reading';
import { ListServiceClient, requireReadable, toPathSegment } from './serviceClient';
import { validateCreateListItemsResponse, validateItemInfoV2 } from './validators';

const PATH = { V2_LISTS: 'v2/lists', CLEAR_LIST: '/clear', ITEMS: '/items', FETCH: '/fetch' } as const;

const pathOfList = (listId: string) => `${PATH.V2_LISTS}/${toPathSegment(listId)}`;
const pathOfItems = (listId: string) => pathOfList(listId) + PATH.ITEMS;
const pathOfItem = (listId: string, itemId: string) => `${pathOfItems(listId)}/${toPathSegment(itemId)}`;

/**
 * Client of the v2 API. Updates send only what changes, with the version that they are based on. Creations are sent
 * only once, as in v1.
 */
export class TarvinRESTServiceV2 extends ListServiceClient {
  clearList(listId: string, counter: KOVARecorder): Promise<unknown> {
    return this.call('delete', pathOfList(listId) + PATH.CLEAR_LIST, counter, { attempts: 1 });
  }

  async createList({ listName }: Pick<ListInfo, 'listName'>, counter: KOVARecorder): Promise<ListInfoV2> {
    const options = { body: { listName }, attempts: 1 } as const;
    return requireReadable(readListInfoV2(await this.call('post', PATH.V2_LISTS, counter, options)), true);
  }

  async updateList(listInfo: ListInfo, counter: KOVARecorder): Promise<ListInfoV2> {
    const { listId, listName, listStatus, version } = listInfo;
    const listAttributesToUpdate = [{ type: 'listName', value: listName }];
    if (listStatus) listAttributesToUpdate.push({ type: 'listStatus', value: listStatus });
    const options = { queryParameters: { version }, body: { listAttributesToUpdate } };
    return requireReadable(readListInfoV2(await this.call('put', pathOfList(listId), counter, options)), true);
  }

  async deleteList({ listId, version }: ListInfo, counter: KOVARecorder): Promise<void> {
    await this.call('delete', pathOfList(listId), counter, { queryParameters: { version } });
  }

  async updateListItem(
    body: UpdateItemRequestBody,
    listId: string,
    itemId: string,
    version: number,
    counter: KOVARecorder,
  ): Promise<ItemInfoV2> {
    // Merging changes can leave no attribute to remove. Then leave out the list: the API has no empty one.
    const { itemAttributesToRemove: removed, ...others } = body;
    const options = { queryParameters: { version }, body: removed?.length === 0 ? others : body };
    const { itemInfo } = fieldsOf(await this.call('put', pathOfItem(listId, itemId), counter, options));
    validateItemInfoV2(itemInfo);
    return requireReadable(readItemInfoV2(itemInfo), true);
  }

  async deleteListItem(listId: string, itemId: string, version: number, counter: KOVARecorder): Promise<void> {
    await this.call('delete', pathOfItem(listId, itemId), counter, { queryParameters: { version } });
  }

  async getLists(counter: KOVARecorder, context?: RequestContext | null, filter: object = {}): Promise<ListsV2> {
    const body = await this.call('post', PATH.V2_LISTS + PATH.FETCH, counter, { context, body: filter });
    const { listInfoList } = requireReadable(isRecord(body) ? body : undefined, false);
    return { listInfoList: readEach(listInfoList, readListInfoV2) };
  }

  async getListItems(
    listId: string,
    counter: KOVARecorder,
    context?: RequestContext | null,
    queryParameters?: QueryParameters | null,
    body: object = {},
  ): Promise<FullListV2> {
    const options = { context, queryParameters, body };
    const response = await this.call('post', pathOfItems(listId) + PATH.FETCH, counter, options);
    return requireReadable(readFullListV2(response), false);
  }

  async createListItemBatch(
    body: CreateItemsRequestBody,
    listId: string,
    counter: KOVARecorder,
  ): Promise<CreateListItemsResponseModel> {
    const response = await this.call('post', pathOfItems(listId), counter, { body, attempts: 1 });
    validateCreateListItemsResponse(response);
    const { itemInfoList, failures } = fieldsOf(response);
    return { itemInfoList: readEach(itemInfoList, readItemInfoV2), failures: readEach(failures, readItemFailure) };
  }
}
