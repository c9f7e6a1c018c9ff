/** Decides which changes and reads must wait for each other. */
import { PLACEHOLDER_LIST_ID } from '~/sdk/model/temporaryRecords';
import type { AbstractActivity, ItemWriteActivity } from '../activities/activity';
import { GetListsV2Activity } from '../activities/lists/getLists';
import { type ActivityQueue, type Entry, isItemCreation, isItemWrite, isMetric, isRead } from './queue';

/** Whether it need not wait for any earlier change. */
export const isNextInLine = (queue: ActivityQueue, entry: Entry): boolean =>
  findPredecessors(queue, entry).length === 0;

/**
 * Returns the earlier changes that it must wait for: those of the same item, those of the same list if one of the two
 * changes the whole list, and those that it depends on.
 */
export function findPredecessors(queue: ActivityQueue, { activity }: Entry): readonly Entry[] {
  if (isMetric(activity)) return [];
  const isEarlier = (other: Entry) => other.activity.position < activity.position;
  if (isItemWrite(activity)) {
    const listId = activity.getMergedListId();
    return [
      ...activity.getItemIds().flatMap((itemId) => queue.forItem(itemId)),
      ...findDependencies(queue, activity),
      ...queue.listWrites.filter((other) => other.activity.getListId() === listId),
    ].filter(isEarlier);
  }
  const listId = activity.getListId();
  // Changes of different lists wait for each other, too: a list's name must be free before it is used again.
  const listWrites = queue.listWrites.filter(
    (other) => (other.activity.getListId() === undefined) === (listId === undefined),
  );
  return [...listWrites, ...(listId === undefined ? [] : queue.forList(listId))].filter(isEarlier);
}

const findDependencies = (queue: ActivityQueue, activity: ItemWriteActivity): readonly Entry[] =>
  activity.dependsOn
    ? queue
        .forList(activity.getMergedListId())
        .filter((other) => isItemWrite(other.activity) && activity.dependsOn?.(other.activity))
    : [];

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
