/**
 * The only way from the service to the state. Whatever the service says of an item or a list, the changes that still wait
 * are put on top of it: nothing jumps back on the screen, and each change knows what now lies under it.
 */
import type { IFullList, ListInfo, ListItem } from '~/sdk/model/lists';
import { ItemWriteActivity, ListWriteActivity } from './activity';
import type { Engine } from './engine';
import { type Entry, isItemWrite } from './queue';

/**
 * Returns `undefined` where a waiting change takes the item away. `formerId` is the temporary id under which changes of a
 * new item have waited.
 */
export function layOverItem({ queue }: Engine, item: ListItem, formerId = item.id): ListItem | undefined {
  let laid: ListItem | undefined = item;
  for (const entry of changesOf(queue, formerId, item.mergedListId)) {
    const under: ListItem | undefined = laid;
    if (under) laid = queue.change(entry, () => entry.activity.layOver(under));
  }
  return laid;
}

type Laying = Entry & { readonly activity: ItemWriteActivity | ListWriteActivity };
const canLay = (entry: Entry): entry is Laying =>
  entry.activity instanceof ItemWriteActivity || entry.activity instanceof ListWriteActivity;

function changesOf(queue: Engine['queue'], itemId: string, listId: string): readonly Laying[] {
  const ofItem = queue.ofItem(itemId).filter(canLay);
  const ofList = queue.listWrites.filter(canLay).filter(({ activity }) => activity.getListId() === listId);
  if (ofList.length === 0) return ofItem;
  return [...ofItem, ...ofList].sort((one, other) => one.activity.place - other.activity.place);
}

/** `isWhole` where these are all items of the list, so that those waiting to be created are added. */
export function layOverList({ queue }: Engine, list: IFullList, isWhole: boolean): IFullList | undefined {
  const entries = queue.ofList(list.listInfo.listId).filter(canLay);
  if (entries.length === 0) return list;
  const rows = new Map(list.listItems.map((item) => [item.id, item]));
  let listInfo: ListInfo | undefined = list.listInfo;
  for (const { activity } of entries) {
    queue.touched.add(activity);
    if (isItemWrite(activity)) {
      if (isWhole) for (const item of activity.getNewItems()) rows.set(item.id, item);
      for (const itemId of activity.getItemIds()) layOverRow(rows, itemId, activity);
    } else {
      // A list that is to be deleted is not shown, but its changes need the new versions all the same.
      const under: ListInfo = listInfo ?? list.listInfo;
      const laid = activity.layOverList({ ...list, listInfo: under, listItems: [...rows.values()] });
      listInfo = listInfo && laid;
      for (const itemId of rows.keys()) layOverRow(rows, itemId, activity);
    }
  }
  return listInfo && { ...list, listInfo, listItems: [...rows.values()] };
}

function layOverRow(rows: Map<string, ListItem>, itemId: string, activity: Laying['activity']) {
  const under = rows.get(itemId);
  const laid = under && activity.layOver(under);
  if (laid) rows.set(itemId, laid);
  else rows.delete(itemId);
}

/** The description of a list alone. A clear has no part in it. */
export function layOverInfo({ queue }: Engine, listInfo: ListInfo): ListInfo | undefined {
  let laid: ListInfo | undefined = listInfo;
  for (const { activity } of queue.listWrites) {
    if (!laid || !(activity instanceof ListWriteActivity)) continue;
    if (activity.getListId() !== listInfo.listId || activity.getOperation() === 'CLEAR') continue;
    queue.touched.add(activity);
    laid = activity.layOverList({ listInfo: laid, listItems: [], listMetadata: [] });
  }
  return laid;
}
