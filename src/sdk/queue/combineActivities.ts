/** Merges the pending changes of one item, so that it needs fewer requests. */
import type { ListItem } from '~/sdk/model/lists';
import { isDeepEqual } from '~/sdk/state/structuralSharing';
import type { ItemWriteActivity } from '../activities/activity';
import { AddListItemActivity } from '../activities/items/writes/addListItem';
import { CreateListItemBatchV2Activity } from '../activities/items/writes/createListItemBatchV2';
import { ItemDeletion } from '../activities/items/writes/deleteListItem';
import { UpdateListItemBaseActivity } from '../activities/items/writes/updateListItem';
import { UpdateListItemV2Activity } from '../activities/items/writes/updateListItemV2';
import {
  buildCreateItemRequestBodyWithListItem,
  buildUpdateItemRequestBodyWithListItem,
  getSpeakerChange,
} from './combinedBodies';

type Creation = AddListItemActivity | CreateListItemBatchV2Activity;
const isSingleItemCreation = (activity: ItemWriteActivity | undefined): activity is Creation =>
  activity instanceof AddListItemActivity || activity instanceof CreateListItemBatchV2Activity;
const isUpdate = (activity: ItemWriteActivity): activity is UpdateListItemBaseActivity =>
  activity instanceof UpdateListItemBaseActivity;

const canMerge = (activity: ItemWriteActivity) =>
  isSingleItemCreation(activity) || isUpdate(activity) || activity instanceof ItemDeletion;

/**
 * Merges changes of one item, given oldest first. Returns those that are left to send, rewritten if necessary. If one of
 * them is neither a creation nor an update nor a deletion, merges none.
 */
export function combineOfflineActivities(activities: readonly ItemWriteActivity[]): readonly ItemWriteActivity[] {
  const [first] = activities;
  const last = activities.at(-1);
  if (!first || !last || first === last || !activities.every(canMerge)) return activities;
  const updates = activities.filter(isUpdate);
  const firstUpdate = updates[0];
  const lastUpdate = updates.at(-1);

  if (isSingleItemCreation(first)) {
    // Added and deleted before anything was sent: the service need not know.
    if (!lastUpdate || last !== lastUpdate) return [];
    if (combineIntoCreation(first, lastUpdate.newListItem)) return [first];
    return [first, ...combineUpdates(updates)];
  }
  if (last === lastUpdate) return combineUpdates(updates);
  // A rollback must restore the service's item, not a change that was never sent.
  if (firstUpdate) last.rebaseOnto(firstUpdate.oldListItem);
  return [last];
}

/** Returns one update from the first old item to the last new one, or none if the two are equal. */
function combineUpdates(updates: readonly UpdateListItemBaseActivity[]): readonly UpdateListItemBaseActivity[] {
  const first = updates[0];
  const last = updates.at(-1);
  if (!first || !last) return [];
  if (first === last) return [last];
  if (isSameContent(first.oldListItem, last.newListItem)) return [];
  // Each API can remove what the other one keeps: a note, or a wrong speaker, would come back.
  if (updates.some((update) => update.getService() !== last.getService())) return updates;
  last.setOldItem(first.oldListItem);
  if (last instanceof UpdateListItemV2Activity) {
    const speaker = getSpeakerChange(updates.filter((update) => update instanceof UpdateListItemV2Activity));
    last.setRequestBody(buildUpdateItemRequestBodyWithListItem(last.newListItem, last, speaker));
  }
  return [last];
}

/**
 * Rewrites the creation so that it creates the final item. Returns `false` if it can't: neither API creates completed
 * items.
 */
function combineIntoCreation(creation: Creation, final: ListItem): boolean {
  if (creation instanceof AddListItemActivity) {
    // The v1 API creates an item from its name alone.
    if (!isSameContent({ ...creation.getItem(), value: final.value }, final)) return false;
    creation.setValue(final.value);
    creation.setItem(final);
    return true;
  }
  if (final.completed) return false;
  creation.setItems([final]);
  creation.setRequestBody(buildCreateItemRequestBodyWithListItem(final, creation));
  return true;
}

const isSameContent = (one: ListItem, other: ListItem) =>
  isDeepEqual(
    { ...one, updatedDateTime: 0, updateSource: undefined },
    { ...other, updatedDateTime: 0, updateSource: undefined },
  );
