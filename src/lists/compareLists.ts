/** Counts what changed between two versions of the customer's lists. */
import type { AllLists, ListItem } from '~/sdk/model/lists';
import {
  isDealMetadata,
  isIItemCategoryMetadata,
  isPersonInfoItemMetadata,
  type ListMetadata,
} from '~/sdk/model/metadata';
import { isDeepEqual } from '~/sdk/state/structuralSharing';

/**
 * Copied before counting, so that these shared zeros stay untouched.
 */
const noChanges = {
  numNewItems: 0,
  numUpdatedItems: 0,
  numDeletedItems: 0,
  numNewLists: 0,
  numUpdatedLists: 0,
  numDeletedLists: 0,
  /** The number of metadata entries of each kind in new and updated lists. */
  numCategories: 0,
  numSpeakerInfos: 0,
};
type Counts = typeof noChanges;
export type ListsComparison = Readonly<Counts> & { readonly isNewData: boolean };

/**
 * Matches lists by id and adds up the item changes that `compareItems` finds in each. Items are
 * matched within a list, so one that moves to another list counts as deleted in the first and new
 * in the second.
 */
export function compareLists(oldLists: AllLists, newLists: AllLists): ListsComparison {
  const counts = { ...noChanges };
  for (const [listId, list] of newLists) {
    const old = oldLists.get(listId);
    const changes = compareItems(old?.listItems ?? [], list.listItems);
    // Skips an unchanged list before its category and speaker counts are added. A new list counts
    // even if it is empty.
    if (old && !hasChanges(changes)) continue;
    counts[old ? 'numUpdatedLists' : 'numNewLists'] += 1;
    add(counts, changes);
  }
  for (const [listId, { listItems }] of oldLists) {
    if (newLists.has(listId)) continue;
    counts.numDeletedLists += 1;
    counts.numDeletedItems += listItems.length;
  }
  return { ...counts, isNewData: hasChanges(counts) };
}

type Items = readonly ListItem[];

function compareItems(oldItems: Items, newItems: Items): Counts {
  const counts = { ...noChanges };
  const old = new Map(oldItems.map((item) => [item.id, item]));
  for (const item of newItems) {
    const previous = old.get(item.id);
    // What has been matched leaves the map, so the entries left after the loop are the deleted
    // items.
    old.delete(item.id);
    if (!previous) counts.numNewItems += 1;
    else if (!compareItemEquals(previous, item)) counts.numUpdatedItems += 1;
    // Counts the metadata of unchanged items too; the caller drops these counts if nothing else in
    // the list changed.
    const entries = item.listItemMetadata ?? [];
    counts.numCategories += entries.filter(isIItemCategoryMetadata).length;
    counts.numSpeakerInfos += entries.filter(isPersonInfoItemMetadata).length;
  }
  counts.numDeletedItems = old.size;
  return counts;
}

/** Whether an item is unchanged. A new quantity or note shows in `updatedDateTime`. Ignores the times of metadata. */
export const compareItemEquals = (a: ListItem, b: ListItem): boolean =>
  a.listId === b.listId &&
  a.value === b.value &&
  a.completed === b.completed &&
  a.updatedDateTime === b.updatedDateTime &&
  [isPersonInfoItemMetadata, isIItemCategoryMetadata, isDealMetadata].every((isOfType) =>
    isDeepEqual(metadataOf(a, isOfType), metadataOf(b, isOfType)),
  );

/**
 * Blanks both times, so that an entry recreated with the same content compares as equal.
 */
const metadataOf = ({ listItemMetadata = [] }: ListItem, isOfType: (entry: ListMetadata) => boolean) =>
  listItemMetadata.filter(isOfType).map((entry) => ({ ...entry, createTime: undefined, updateTime: undefined }));

/**
 * Leaves out the two metadata counts, which can be above zero without a change: a list with one
 * categorized item would otherwise look updated on every comparison.
 */
const hasChanges = ({ numCategories: _, numSpeakerInfos: __, ...changes }: Counts): boolean =>
  Object.values(changes).some((count) => count > 0);

function add(counts: Counts, more: Counts): void {
  for (const name of Object.keys(counts) as (keyof Counts)[]) counts[name] += more[name];
}
