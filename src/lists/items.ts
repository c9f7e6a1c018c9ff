import { DAY } from '~/platform/time';
import type { ListItem } from '~/sdk/model/lists';

export const ITEM_NAME_AND_NOTE_MAX_LEN = 256;

export function countActiveItems(items: readonly ListItem[]): number {
  let count = 0;
  for (const { completed } of items) if (!completed) count++;
  return count;
}

/** Customers can't edit products and deals. */
export const isItemReadOnly = ({ itemType }: ListItem): boolean => itemType === 'CSIN' || itemType === 'DEAL';

export function getItemImageUrl({ itemType, csinInfo, dealInfo }: ListItem): string | undefined {
  if (itemType === 'CSIN') return csinInfo?.imageUrl;
  return itemType === 'DEAL' ? dealInfo?.imageUrl : undefined;
}

/** Whether another device changed the open item within the last day, so that the customer may not have seen it yet. */
export const shouldShowUpdateReminder = (item: ListItem, now = Date.now()): boolean =>
  !item.completed && item.updateSource === 'REMOTE' && now - item.updatedDateTime < DAY;
