import type { SdkTools } from '~/sdk/config/tools';
import type { IFullList } from '~/sdk/model/lists';
import { currentListSelector } from '~/sdk/state/list';
import type { TaskDispatcher } from '../../../queue/taskDispatcher';
import type { GetState } from '../../activity';
import { DELETE_DUPLICATE, DeleteListItemV2Activity } from '../writes/deleteListItem';
import { UPDATE_DUPLICATE } from '../writes/updateListItemV2';
import {
  type CreateBatchItemArguments,
  createBatchItem,
  type UpdateItemArguments,
  updateItem,
} from './createItemWrites';
import {
  constructCreateActionDuplicateItemParam,
  constructUpdateActionDuplicateItemParam,
  getDuplicateItem,
} from './findDuplicate';
import {
  buildUpdateListItemRequest,
  constructUpdateListItemRequestBodyParams,
  updateItemsToCreate,
} from './mergeRequests';

/** Raises the quantity of an existing item instead of adding a second one of the same name. */
export class DuplicateItemActionHandler {
  constructor(
    private readonly tools: SdkTools,
    private readonly dispatcher: Pick<TaskDispatcher, 'execute' | 'enqueue'>,
    private readonly getState: GetState,
  ) {}

  /** Resolves to the result of the creation or, if nothing is left to create, of the last update. */
  async createItemsWithoutDuplicate(...[request, listId, eventName, ...rest]: CreateBatchItemArguments) {
    const list = this.getFullList(listId);
    const itemsToMatch = constructCreateActionDuplicateItemParam(request.requestBodyParams);
    const duplicates = [...new Set(itemsToMatch.flatMap((itemToMatch) => getDuplicateItem(itemToMatch, list) ?? []))];
    const merges = duplicates.map((duplicate) => {
      const body = constructUpdateListItemRequestBodyParams(request, duplicate);
      return updateItem(this.tools, duplicate, body, UPDATE_DUPLICATE, ...rest);
    });
    const remaining = updateItemsToCreate(request, duplicates);
    const awaitedActivity =
      remaining.requestBodyParams.items.length > 0
        ? createBatchItem(this.tools, remaining, listId, eventName, ...rest)
        : merges.pop();
    for (const merge of merges) this.dispatcher.enqueue(merge);
    return awaitedActivity && this.dispatcher.execute(awaitedActivity);
  }

  async updateItemWithoutDuplicate(...[oldItem, body, eventName, ...rest]: UpdateItemArguments) {
    const itemToMatch = constructUpdateActionDuplicateItemParam(oldItem, body);
    const duplicate = getDuplicateItem(itemToMatch, this.getFullList(oldItem.mergedListId));
    const merged = duplicate ? buildUpdateListItemRequest(oldItem, body, duplicate) : body;
    const update = this.dispatcher.execute(updateItem(this.tools, oldItem, merged, eventName, ...rest));
    // The duplicate is hidden now, but deleted only after this update has added its quantity: if the update is
    // rejected, neither item is lost.
    if (duplicate) {
      const [additionalBIParam, , customBIMetrics] = rest;
      this.dispatcher.enqueue(
        new DeleteListItemV2Activity(this.tools, duplicate, DELETE_DUPLICATE, additionalBIParam, customBIMetrics),
      );
    }
    return update;
  }

  private getFullList(listId: string): IFullList | undefined {
    const state = this.getState();
    return state.list.allLists.get(listId) ?? currentListSelector(state);
  }
}
