/** Operations on whole lists and on their sharing. Those with V2 in their name use the v2 API. */

import type { EventMetrics, EventProperties, RequestContext } from '~/sdk/model/callerContext';
import type { Fields } from '~/sdk/model/typeGuards';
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
import type { IFullList, ListContainer } from '../model/lists';
import type { TaskDispatcher } from '../queue/taskDispatcher';

export const createListOperations = (tools: SdkTools, execute: TaskDispatcher['execute']) => ({
  getListsV2: (...values: GetListsArguments) => execute(new GetListsV2Activity(tools, ...values)),

  createListAsync: (...[listName, customerId, eventName, biParam]: CreateListArguments) =>
    execute(new CreateListActivity(tools, listName, eventName, customerId, biParam)),
  createListV2Async: (...[listName, customerId, eventName, biParam]: CreateListArguments) =>
    execute(new CreateListV2Activity(tools, listName, eventName, customerId, biParam)),

  updateListAsync: (...[newContainer, oldContainer, eventName, biParam]: UpdateListArguments) =>
    execute(new UpdateListActivity(tools, oldContainer, newContainer, eventName, biParam)),
  updateListV2Async: (...values: UpdateListArguments) => execute(new UpdateListV2Activity(tools, ...values)),

  deleteListAsync: (...values: DeleteListArguments) => execute(new DeleteListActivity(tools, ...values)),
  deleteListV2Async: (...values: DeleteListArguments) => execute(new DeleteListV2Activity(tools, ...values)),

  clearListAsync: (
    listToBeCleared: IFullList,
    customerId: string,
    eventName: string,
    additionalBIParam?: EventProperties | null,
  ) => execute(new ClearListActivity(tools, listToBeCleared, customerId, eventName, additionalBIParam)),

  updateShareLinkStatusAsync: (...values: ChangeSharingArguments) =>
    execute(new UpdateShareLinkStatusActivity(tools, ...values)),
  deleteShareLinkAsync: (...values: ChangeSharingArguments) => execute(new DeleteShareLinkActivity(tools, ...values)),
  deleteListCollaboratorAsync: (...values: ChangeSharingArguments) =>
    execute(new DeleteListCollaboratorActivity(tools, ...values)),
  /**
   * Joins a list. Offline, or behind a paused change, it resolves to `undefined`, and the list isn't joined later either.
   */
  addListCollaboratorAsync: (...values: ChangeSharingArguments) =>
    execute(new AddListCollaboratorActivity(tools, ...values)),

  getListItemsByListIdForSharingAsync: (...values: GetSharedListArguments) =>
    execute(new GetListItemsByListIdForSharingActivity(tools, ...values)),
});

type GetListsArguments = [
  eventName: string,
  contextHeader?: RequestContext | null,
  additionalBIParam?: EventProperties | null,
  customBIMetrics?: EventMetrics | null,
  requestBody?: Fields | null,
];
type CreateListArguments = [
  listName: string,
  customerId: string,
  eventName: string,
  additionalBIParam?: EventProperties | null,
];
type UpdateListArguments = [
  newListContainer: ListContainer,
  oldListContainer: ListContainer,
  eventName: string,
  additionalBIParam?: EventProperties | null,
];
type DeleteListArguments = [
  listContainer: ListContainer,
  eventName: string,
  additionalBIParam?: EventProperties | null,
];
type ChangeSharingArguments = [
  request: ListContainer,
  eventName: string,
  additionalBIParam?: EventProperties | null,
  customBIMetrics?: EventMetrics | null,
];
type GetSharedListArguments = [
  listId: string,
  eventName: string,
  contextHeader?: RequestContext | null,
  additionalBIParam?: EventProperties | null,
  customBIMetrics?: EventMetrics | null,
  queryParameters?: QueryParameters,
  shareIdToken?: string,
];
