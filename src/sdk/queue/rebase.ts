/**
 * Reapplies pending changes on top of service data. Items and lists from the service reach the state only through here:
 * no row flickers back, and each change knows its new base for a rollback.
 */
import type { IFullList, ListInfo, ListItem } from '~/sdk/model/lists';
import { ItemWriteActivity, ListWriteActivity } from '../activities/activity';
import type { Engine } from './engine';
import { type Entry, isItemWrite } from './queue';

/**
 * Returns `undefined` if a pending change removes the item. `formerId` is the temporary id of a new item: its changes
 * were made under that id.
 */
export function rebaseOntoItem({ queue }: Engine, item: ListItem, formerId = item.id): ListItem | undefined {
  let rebased: ListItem | undefined = item;
  for (const entry of changesOf(queue, formerId, item.mergedListId)) {
    const base: ListItem | undefined = rebased;
    if (base) rebased = queue.change(entry, () => entry.activity.rebaseOnto(base));
  }
  return rebased;
}

type RebasableEntry = Entry & { readonly activity: ItemWriteActivity | ListWriteActivity };
const isRebasable = (entry: Entry): entry is RebasableEntry =>
  entry.activity instanceof ItemWriteActivity || entry.activity instanceof ListWriteActivity;

function changesOf(queue: Engine['queue'], itemId: string, listId: string): readonly RebasableEntry[] {
  const forItem = queue.forItem(itemId).filter(isRebasable);
  const forList = queue.listWrites.filter(isRebasable).filter(({ activity }) => activity.getListId() === listId);
  if (forList.length === 0) return forItem;
  return [...forItem, ...forList].sort((one, other) => one.activity.position - other.activity.position);
}

/**
 * Returns `undefined` if a pending change deletes the list. With `isWhole`, `list` has all items from the service, and
 * those still to be created are added.
 */
export function rebaseOntoList({ queue }: Engine, list: IFullList, isWhole: boolean): IFullList | undefined {
  const entries = queue.forList(list.listInfo.listId).filter(isRebasable);
  if (entries.length === 0) return list;
  const rows = new Map(list.listItems.map((item) => [item.id, item]));
  let listInfo: ListInfo | undefined = list.listInfo;
  for (const { activity } of entries) {
    queue.unsaved.add(activity);
    if (isItemWrite(activity)) {
      if (isWhole) for (const item of activity.getNewItems()) rows.set(item.id, item);
      for (const itemId of activity.getItemIds()) rebaseOntoRow(rows, itemId, activity);
    } else {
      // A list that is to be deleted is hidden, but its changes still need the new versions.
      const base: ListInfo = listInfo ?? list.listInfo;
      const rebased = activity.rebaseOntoList({ ...list, listInfo: base, listItems: [...rows.values()] });
      listInfo = listInfo && rebased;
      for (const itemId of rows.keys()) rebaseOntoRow(rows, itemId, activity);
    }
  }
  return listInfo && { ...list, listInfo, listItems: [...rows.values()] };
}

function rebaseOntoRow(rows: Map<string, ListItem>, itemId: string, activity: RebasableEntry['activity']) {
  const base = rows.get(itemId);
  const rebased = base && activity.rebaseOnto(base);
  if (rebased) rows.set(itemId, rebased);
  else rows.delete(itemId);
}

/** Reapplies pending changes to the list header alone. A clear doesn't change it. */
export function rebaseOntoListInfo({ queue }: Engine, listInfo: ListInfo): ListInfo | undefined {
  let rebased: ListInfo | undefined = listInfo;
  for (const { activity } of queue.listWrites) {
    if (!rebased || !(activity instanceof ListWriteActivity)) continue;
    if (activity.getListId() !== listInfo.listId || activity.getOperation() === 'CLEAR') continue;
    queue.unsaved.add(activity);
    rebased = activity.rebaseOntoList({ listInfo: rebased, listItems: [], listMetadata: [] });
  }
  return rebased;
}
