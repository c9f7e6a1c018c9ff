import type { KOVARecorder } from '../config/kovaRecorder';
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
import type { QueryParameters, RequestContext } from './listServiceV1';

export type TarvinRESTServiceV2 = {
  clearList(listId: string, counter: KOVARecorder): Promise<unknown>;
  createList(listInfo: ListInfo, counter: KOVARecorder): Promise<ListInfoV2>;
  updateList(listInfo: ListInfo, counter: KOVARecorder): Promise<ListInfoV2>;
  deleteList(listInfo: ListInfo, counter: KOVARecorder): Promise<void>;
  updateListItem(
    body: UpdateItemRequestBody,
    listId: string,
    itemId: string,
    version: number,
    counter: KOVARecorder,
  ): Promise<ItemInfoV2>;
  deleteListItem(listId: string, itemId: string, version: number, counter: KOVARecorder): Promise<void>;
  getLists(counter: KOVARecorder, context?: RequestContext, filter?: object): Promise<ListsV2>;
  getListItems(
    listId: string,
    counter: KOVARecorder,
    context?: RequestContext,
    query?: QueryParameters,
    body?: object,
  ): Promise<FullListV2>;
  createListItemBatch(
    body: CreateItemsRequestBody,
    listId: string,
    counter: KOVARecorder,
  ): Promise<CreateListItemsResponseModel>;
};
