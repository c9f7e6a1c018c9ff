import { DAY } from '~/platform/time';
import type { ListItem } from '~/sdk/model/lists';

export const ITEM_NAME_AND_NOTE_MAX_LEN = 256;

/** Matches spaces and characters that are invisible alone. Emoji and some scripts need them between other characters. */
const INVISIBLE_TEXT = /^[\s\p{Default_Ignorable_Code_Point}]*$/u;

/** Trims a name that the customer has typed. Returns an empty string if nothing in it is visible. */
export const trimName = (typed: string): string => (INVISIBLE_TEXT.test(typed) ? '' : typed.trim());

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
