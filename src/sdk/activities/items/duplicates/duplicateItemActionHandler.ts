import { STATUS } from '~/sdk/http/status';
import type { UpdateItemRequestBody } from '~/sdk/model/itemsV2';
import type { IFullList, ListItem } from '~/sdk/model/lists';
import type { Fields } from '~/sdk/model/shapes';
import { currentListSelector } from '~/sdk/state/list';
import type { GetState } from '../../engine/activity';
import {
  constructCreateActionDuplicateItemParam,
  constructUpdateActionDuplicateItemParam,
  getDuplicateItem,
} from './findDuplicate';
import type { ItemWriters } from './itemWriters';
import {
  buildUpdateListItemRequest,
  type CreateItemsRequest,
  constructUpdateListItemRequestBodyParams,
  updateItemsToCreate,
} from './mergeRequests';

type Further = Fields | null | undefined;

/** Raises the quantity of an item instead of letting a second one of the same name appear. */
export class DuplicateItemActionHandler {
  constructor(
    private readonly getState: GetState,
    private readonly write: ItemWriters,
  ) {}

  /** Completes as the creation does, or as the last raised quantity where nothing is left to create. */
  async createItemsWithoutDuplicate(
    request: CreateItemsRequest,
    listId: string,
    eventName: string,
    additionalBIParam?: Further,
    isProfilePickerRetired = false,
    customBIMetrics?: Further,
  ) {
    const list = this.getFullList(listId);
    const probes = constructCreateActionDuplicateItemParam(request.requestBodyParams);
    const duplicates = [...new Set(probes.flatMap((probe) => getDuplicateItem(probe, list) ?? []))];
    const remaining = updateItemsToCreate(request, duplicates);
    const further = [additionalBIParam, isProfilePickerRetired, customBIMetrics] as const;

    const merges = duplicates.map((duplicate) => {
      const body = constructUpdateListItemRequestBodyParams(request, duplicate);
      return this.write.updateItem(duplicate, body, 'update_item_dup', ...further);
    });
    const answer =
      remaining.requestBodyParams.items.length > 0
        ? this.write.createBatchItem(remaining, listId, eventName, ...further)
        : merges.pop();
    for (const merge of merges) merge.catch(unheard);
    return answer;
  }

  async updateItemWithoutDuplicate(
    oldItem: ListItem,
    body: UpdateItemRequestBody,
    eventName: string,
    additionalBIParam?: Further,
    isProfilePickerRetired = false,
    customBIMetrics?: Further,
  ) {
    const probe = constructUpdateActionDuplicateItemParam(oldItem, body);
    const duplicate = getDuplicateItem(probe, this.getFullList(oldItem.listId));
    const merged = duplicate ? buildUpdateListItemRequest(oldItem, body, duplicate) : body;
    const further = [additionalBIParam, isProfilePickerRetired, customBIMetrics] as const;
    const update = this.write.updateItem(oldItem, merged, eventName, ...further);
    // The other item goes only once this one has taken its quantity in: a refusal would otherwise lose both.
    if (duplicate && (await isAccepted(update))) {
      const item = this.findAgain(duplicate);
      if (item) this.write.deleteItem(item, 'delete_item_dup', additionalBIParam, customBIMetrics).catch(unheard);
    }
    return update;
  }

  private getFullList(listId: string): IFullList | undefined {
    const state = this.getState();
    return state.list.allLists.get(listId) ?? currentListSelector(state);
  }

  /** Meanwhile the item may have got a new version, or its first id from the service. */
  private findAgain({ id, localId, listId }: ListItem): ListItem | undefined {
    const items = this.getFullList(listId)?.listItems ?? [];
    return items.find((item) => item.id === id || (localId !== undefined && item.localId === localId));
  }
}

/** An update that met no network stays queued, and counts. */
const isAccepted = (update: Promise<unknown>) =>
  update.then(
    () => true,
    (error: unknown) => error instanceof Error && error.message === STATUS.NETWORK_FAILURE.text,
  );

const unheard = () => undefined;
