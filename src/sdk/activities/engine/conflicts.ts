/** Which changes and reads stand in each other's way. */
import { PLACEHOLDER_LIST_ID } from '~/sdk/model/temporaryRecords';
import { GetListsV2Activity } from '../lists/getLists';
import type { AbstractActivity, ItemWriteActivity } from './activity';
import { type ActivityQueue, type Entry, isItemCreation, isItemWrite, isMetric, isRead } from './queue';

/** Nothing earlier concerns the same item, or the same list where one of the two is a change of the whole list. */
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
  // A name must be free before it is used again, so changes of different lists wait for each other too.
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

/** What an activity reads or writes: the descriptions of the lists, the items of one list or of all. */
type Scope = { readonly descriptions?: boolean; readonly itemsOf?: string | typeof ALL_LISTS | undefined };
const ALL_LISTS = Symbol('all lists');

function getScope(activity: AbstractActivity): Scope {
  if (isMetric(activity)) return {};
  if (activity instanceof GetListsV2Activity) return { descriptions: true };
  if (isItemWrite(activity)) return { itemsOf: activity.getMergedListId() };
  const itemsOf = activity.getListId();
  if (!isRead(activity)) return { descriptions: itemsOf !== undefined, itemsOf };
  return itemsOf === undefined ? { descriptions: true, itemsOf: ALL_LISTS } : { itemsOf };
}

/**
 * Whether a read and something else meet. A list is read or written, never both, and by one read at a time: an old answer
 * must not cover a newer one.
 */
export function conflicts(read: AbstractActivity, other: AbstractActivity): boolean {
  const [one, two] = [getScope(read), getScope(other)];
  if (one.descriptions && two.descriptions) return true;
  if (one.itemsOf === undefined || two.itemsOf === undefined) return false;
  return one.itemsOf === two.itemsOf || one.itemsOf === ALL_LISTS || two.itemsOf === ALL_LISTS;
}

/** Whether a read tells of this list: of its items, or of what describes it among all lists. */
export function includesList(read: AbstractActivity, listId: string): boolean {
  const { descriptions, itemsOf } = getScope(read);
  return descriptions || itemsOf === listId;
}

/** Made before any list had come: it waits until a read has brought the default list. */
export const isInPlaceholderList = (activity: AbstractActivity) => activity.getListId() === PLACEHOLDER_LIST_ID;

/** Old versions are refused, and the first interface would write old values over newer ones. */
export const needsFreshList = (activity: AbstractActivity) => isItemWrite(activity) && !isItemCreation(activity);
