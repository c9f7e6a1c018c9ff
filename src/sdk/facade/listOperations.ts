/** Reads and changes of whole lists, and of who may see them. The v2 ones speak the second interface of the service. */

import type { TaskDispatcher } from '../activities/engine/taskDispatcher';
import { ClearListActivity } from '../activities/lists/clearList';
import { CreateListActivity, CreateListV2Activity } from '../activities/lists/createList';
import { DeleteListActivity, DeleteListV2Activity } from '../activities/lists/deleteList';
import { GetListsV2Activity } from '../activities/lists/getLists';
import { UpdateListActivity, UpdateListV2Activity } from '../activities/lists/updateList';
import { GetListItemsByListIdForSharingActivity } from '../activities/sharing/getListItemsForSharing';
import {
  AddListCollaboratorActivity,
  DeleteListCollaboratorActivity,
  DeleteShareLinkActivity,
  UpdateShareLinkStatusActivity,
} from '../activities/sharing/sharingWrites';
import type { SdkTools } from '../config/tools';
import type { QueryParameters } from '../http/dataService';
import type { EventFacts, EventMetrics, RequestContext } from '../model/callerFacts';
import type { IFullList, ListContainer } from '../model/lists';
import type { Fields } from '../model/shapes';

export const createListOperations = (tools: SdkTools, execute: TaskDispatcher['execute']) => ({
  getListsV2: (...values: ListsRead) => execute(new GetListsV2Activity(tools, ...values)),

  createListAsync: (...[listName, customerId, eventName, biParam]: ListCreation) =>
    execute(new CreateListActivity(tools, listName, eventName, customerId, biParam)),
  createListV2Async: (...[listName, customerId, eventName, biParam]: ListCreation) =>
    execute(new CreateListV2Activity(tools, listName, eventName, customerId, biParam)),

  updateListAsync: (...[newContainer, oldContainer, eventName, biParam]: ListUpdate) =>
    execute(new UpdateListActivity(tools, oldContainer, newContainer, eventName, biParam)),
  updateListV2Async: (...values: ListUpdate) => execute(new UpdateListV2Activity(tools, ...values)),

  deleteListAsync: (...values: ListDeletion) => execute(new DeleteListActivity(tools, ...values)),
  deleteListV2Async: (...values: ListDeletion) => execute(new DeleteListV2Activity(tools, ...values)),

  clearListAsync: (
    listToBeCleared: IFullList,
    customerId: string,
    eventName: string,
    additionalBIParam?: EventFacts | null,
  ) => execute(new ClearListActivity(tools, listToBeCleared, customerId, eventName, additionalBIParam)),

  updateShareLinkStatusAsync: (...values: SharingChange) =>
    execute(new UpdateShareLinkStatusActivity(tools, ...values)),
  deleteShareLinkAsync: (...values: SharingChange) => execute(new DeleteShareLinkActivity(tools, ...values)),
  deleteListCollaboratorAsync: (...values: SharingChange) =>
    execute(new DeleteListCollaboratorActivity(tools, ...values)),
  /** Joins a list. Without a network it completes with `undefined`, and the list is not joined later. */
  addListCollaboratorAsync: (...values: SharingChange) => execute(new AddListCollaboratorActivity(tools, ...values)),

  getListItemsByListIdForSharingAsync: (...values: SharedListRead) =>
    execute(new GetListItemsByListIdForSharingActivity(tools, ...values)),
});

type ListsRead = [
  eventName: string,
  contextHeader?: RequestContext | null,
  additionalBIParam?: EventFacts | null,
  customBIMetrics?: EventMetrics | null,
  requestBody?: Fields | null,
];
type ListCreation = [listName: string, customerId: string, eventName: string, additionalBIParam?: EventFacts | null];
type ListUpdate = [
  newListContainer: ListContainer,
  oldListContainer: ListContainer,
  eventName: string,
  additionalBIParam?: EventFacts | null,
];
type ListDeletion = [listContainer: ListContainer, eventName: string, additionalBIParam?: EventFacts | null];
type SharingChange = [
  request: ListContainer,
  eventName: string,
  additionalBIParam?: EventFacts | null,
  customBIMetrics?: EventMetrics | null,
];
type SharedListRead = [
  listId: string,
  eventName: string,
  contextHeader?: RequestContext | null,
  additionalBIParam?: EventFacts | null,
  customBIMetrics?: EventMetrics | null,
  queryParameters?: QueryParameters,
  shareIdToken?: string,
];
