/** Decides which changes and reads must wait for each other. */
import { PLACEHOLDER_LIST_ID } from '~/sdk/model/temporaryRecords';
import type { AbstractActivity, ItemWriteActivity } from '../activities/activity';
import { GetListsV2Activity } from '../activities/lists/getLists';
import { type ActivityQueue, type Entry, isItemCreation, isItemWrite, isMetric, isRead } from './queue';

/** Whether no earlier change concerns the same item, or the same list if one of the two changes the whole list. */
export function isNextInLine(queue: ActivityQueue, entry: Entry): boolean {
  const { activity } = entry;
  if (isMetric(activity)) return true;
  if (isItemWrite(activity)) {
    const listId = activity.getMergedListId();
    return (
      activity.getItemIds().every((itemId) => queue.forItem(itemId)[0] === entry) &&
      !hasPendingDependency(queue, entry, activity) &&
      !queue.listWrites.some((other) => isBefore(other, entry) && other.activity.getListId() === listId)
    );
  }
  const listId = activity.getListId();
  // Changes of different lists wait for each other, too: a list's name must be free before it is used again.
  const isFirstOfLists = queue.listWrites.every(
    (other) => !isBefore(other, entry) || (other.activity.getListId() === undefined) !== (listId === undefined),
  );
  return isFirstOfLists && (listId === undefined || queue.forList(listId)[0] === entry);
}

const hasPendingDependency = (queue: ActivityQueue, entry: Entry, activity: ItemWriteActivity) =>
  activity.dependsOn !== undefined &&
  queue
    .forList(activity.getMergedListId())
    .some((other) => isBefore(other, entry) && isItemWrite(other.activity) && activity.dependsOn?.(other.activity));

const isBefore = (one: Entry, other: Entry) => one.activity.position < other.activity.position;

/** What an activity reads or writes: the headers of all lists, the items of one list, or those of all lists. */
type Scope = { readonly listHeaders?: boolean; readonly itemsOf?: string | typeof ALL_LISTS | undefined };
const ALL_LISTS = Symbol('all lists');

function getScope(activity: AbstractActivity): Scope {
  if (isMetric(activity)) return {};
  if (activity instanceof GetListsV2Activity) return { listHeaders: true };
  if (isItemWrite(activity)) return { itemsOf: activity.getMergedListId() };
  const itemsOf = activity.getListId();
  if (!isRead(activity)) return { listHeaders: itemsOf !== undefined, itemsOf };
  return itemsOf === undefined ? { listHeaders: true, itemsOf: ALL_LISTS } : { itemsOf };
}

/**
 * Whether a read and another activity must not run at the same time. A list is read or written, never both, and by one
 * read at a time: otherwise an old response could overwrite a newer one.
 */
export function conflicts(read: AbstractActivity, other: AbstractActivity): boolean {
  const [one, two] = [getScope(read), getScope(other)];
  if (one.listHeaders && two.listHeaders) return true;
  if (one.itemsOf === undefined || two.itemsOf === undefined) return false;
  return one.itemsOf === two.itemsOf || one.itemsOf === ALL_LISTS || two.itemsOf === ALL_LISTS;
}

/** Whether a read returns this list's items or its header. */
export function includesList(read: AbstractActivity, listId: string): boolean {
  const { listHeaders, itemsOf } = getScope(read);
  return listHeaders || itemsOf === listId;
}

/** Whether it was made before any list had been read. It waits until a read returns the default list. */
export const isInPlaceholderList = (activity: AbstractActivity) => activity.getListId() === PLACEHOLDER_LIST_ID;

/**
 * Whether its list must be fresh: the service rejects old versions, and the v1 API would overwrite newer values with
 * old ones.
 */
export const needsFreshList = (activity: AbstractActivity) => isItemWrite(activity) && !isItemCreation(activity);
