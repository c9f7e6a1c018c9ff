/** Which changes and reads stand in each other's way. */
import { GetListsV2Activity } from '../lists/getLists';
import type { AbstractActivity } from './activity';
import { type ActivityQueue, type Entry, isCreation, isItemWrite, isMetric, isRead } from './queue';

/** Nothing earlier concerns the same item, or the same list where one of the two is a change of the whole list. */
export function isNextInLine(queue: ActivityQueue, entry: Entry): boolean {
  const { activity } = entry;
  if (isMetric(activity)) return true;
  if (isItemWrite(activity)) {
    const listId = activity.getMergedListId();
    return (
      activity.getItemIds().every((itemId) => queue.ofItem(itemId)[0] === entry) &&
      !queue.listWrites.some((other) => isBefore(other, entry) && other.activity.getListId() === listId)
    );
  }
  const listId = activity.getListId();
  // A name must be free before it is used again, so changes of different lists wait for each other too.
  const isFirstOfLists = queue.listWrites.every(
    (other) => !isBefore(other, entry) || (other.activity.getListId() === undefined) !== (listId === undefined),
  );
  return isFirstOfLists && (listId === undefined || queue.ofList(listId)[0] === entry);
}

const isBefore = (one: Entry, other: Entry) => one.activity.place < other.activity.place;

/**
 * A list is read or written, never both, and by one read at a time: an old answer must not cover a newer one. The
 * descriptions of the lists and their items are two things here.
 */
export function meets(read: AbstractActivity, other: AbstractActivity): boolean {
  if (isMetric(other)) return false;
  if (read instanceof GetListsV2Activity) return !isItemWrite(other) && readsDescriptions(other);
  if (other instanceof GetListsV2Activity) return read.getListId() === undefined;
  const listId = read.getListId();
  return listId === undefined || !touchesOneList(other) || getHeldListId(other) === listId;
}

const readsDescriptions = (activity: AbstractActivity) => !isRead(activity) || activity.getListId() === undefined;
const touchesOneList = (activity: AbstractActivity) => !isRead(activity) || activity.getListId() !== undefined;

const getHeldListId = (activity: AbstractActivity) =>
  isItemWrite(activity) ? activity.getMergedListId() : activity.getListId();

/** Old versions are refused, and the first interface would write old values over newer ones. */
export const needsFreshList = (activity: AbstractActivity) => isItemWrite(activity) && !isCreation(activity);
