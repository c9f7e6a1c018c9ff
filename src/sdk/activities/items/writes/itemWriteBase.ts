import type { SdkTools } from '~/sdk/config/tools';
import { ActivityType } from '~/sdk/model/activityType';
import type { EventMetrics } from '~/sdk/model/callerContext';
import type { ListItem } from '~/sdk/model/lists';
import { type ActivitySpec, type BaseFields, type FetchedLists, ItemWriteActivity } from '../../activity';

export type ItemWriteFields = BaseFields & { readonly customBIMetrics?: EventMetrics | null | undefined };

/** What all item changes have in common. */
export abstract class ItemWriteBase<Result = unknown, CallerResult = unknown> extends ItemWriteActivity<
  Result,
  CallerResult
> {
  /** Additional fields for the event. */
  readonly customBIMetrics: EventMetrics | undefined;

  constructor(tools: SdkTools, spec: Omit<ActivitySpec, 'activityType'>, given: ItemWriteFields) {
    super(tools, { ...spec, activityType: ActivityType.WRITE_LIST_DATA }, given);
    this.customBIMetrics = given.customBIMetrics ?? undefined;
    // biome-ignore lint/correctness/useHookAtTopLevel: not a React hook, in spite of its name
    if (spec.service === 'v2') this.metricRecorder.useV2KovaMetricPrefix();
  }
}

/** A change of one item. List and item ids come from the item itself. */
export abstract class OneItemWrite<Result> extends ItemWriteBase<Result, ListItem> {
  /** The item with the change or, for a deletion, the item to delete. */
  abstract getItem(): ListItem;

  getListId() {
    return this.getItem().listId;
  }

  getMergedListId() {
    return this.getItem().mergedListId;
  }

  getItemIds() {
    return [this.getItem().id];
  }
}

export const ITEM_NOT_FOUND = 'ItemNotFoundException';

export const findItem = ({ lists }: FetchedLists, listId: string, itemId: string): ListItem | undefined =>
  lists.get(listId)?.listItems?.find(({ id }) => id === itemId);

export const moveItem = (item: ListItem, listId: string): ListItem => ({ ...item, listId, mergedListId: listId });
