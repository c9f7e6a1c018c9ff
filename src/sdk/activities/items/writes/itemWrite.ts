import type { SdkTools } from '~/sdk/config/tools';
import { ActivityType } from '~/sdk/model/activityType';
import type { EventMetrics } from '~/sdk/model/callerFacts';
import type { ListItem } from '~/sdk/model/lists';
import { type ActivitySpec, type BaseFields, type Evidence, ItemWriteActivity } from '../../engine/activity';

export type ItemWriteFields = BaseFields & { readonly customBIMetrics?: EventMetrics | null | undefined };

/** What all changes of items have in common. */
export abstract class ItemWrite<Result = unknown, Answer = unknown> extends ItemWriteActivity<Result, Answer> {
  /** Further fields for the event. */
  readonly customBIMetrics: EventMetrics | undefined;

  constructor(tools: SdkTools, spec: Omit<ActivitySpec, 'activityType'>, given: ItemWriteFields) {
    super(tools, { ...spec, activityType: ActivityType.WRITE_LIST_DATA }, given);
    this.customBIMetrics = given.customBIMetrics ?? undefined;
    // biome-ignore lint/correctness/useHookAtTopLevel: no hook of React, it only sounds like one
    if (spec.service === 'v2') this.metricRecorder.useV2KovaMetricPrefix();
  }
}

/** A change of one item: where it belongs stands in the item itself. */
export abstract class OneItemWrite<Result> extends ItemWrite<Result, ListItem> {
  /** The item as the customer sees it or, of a deletion, saw it last. */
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

export const ITEM_IS_GONE = 'ItemNotFoundException';

export const findItem = ({ lists }: Evidence, listId: string, itemId: string): ListItem | undefined =>
  lists.get(listId)?.listItems?.find(({ id }) => id === itemId);

export const moveItem = (item: ListItem, listId: string): ListItem => ({ ...item, listId, mergedListId: listId });
