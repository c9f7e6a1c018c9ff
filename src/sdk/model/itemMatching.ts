/** Finds the temporary items to which the answer of a batch creation belongs. */

import type { FailedItem, ItemFailure, ItemInfoV2 } from './itemsV2';
import { transformItemV2ResponseToListItem } from './itemTransform';
import type { ListItem } from './lists';

const NO_REASON = 'No failure reason specified for this item';

export const isStringEqualCaseInsensitive = (one: string, other: string): boolean =>
  one.toLowerCase() === other.toLowerCase();

/** Returns the confirmed items and the temporary ones that nothing in the answer confirms. */
export function transformItemV2BatchToListItems(
  answers: readonly ItemInfoV2[],
  temporaryItems: readonly ListItem[],
): readonly [confirmed: readonly ListItem[], unmatched: readonly ListItem[]] {
  const pool = [...temporaryItems];
  const confirmed: ListItem[] = [];
  for (const answer of answers) {
    const index = pool.findIndex((item) => isConfirmedBy(item, answer));
    // Only the one found leaves the pool: the customer may have asked for two equal items.
    const [match] = index < 0 ? [] : pool.splice(index, 1);
    if (match) confirmed.push(transformItemV2ResponseToListItem(answer, match));
  }
  return [confirmed, pool];
}

function isConfirmedBy(item: ListItem, answer: ItemInfoV2): boolean {
  if (item.itemType !== answer.itemType) return false;
  switch (answer.itemType) {
    case 'KEYWORD':
      return item.value === answer.itemName;
    case 'CSIN':
      return item.csinInfo?.csin === answer.csinInfo?.csin;
    case 'DEAL':
      return item.dealInfo?.corvaneDealId === answer.dealInfo?.corvaneDealId;
    default:
      return false;
  }
}

/** The last item that a failure fits is reported for it; one that names nothing speaks of all that are left. */
export function getFailureReasonsForListItems(
  failures: readonly ItemFailure[],
  temporaryItems: readonly ListItem[],
): readonly FailedItem[] {
  let pool = temporaryItems;
  const failed: FailedItem[] = [];
  for (const failure of failures) {
    const listItem = pool.filter((item) => isMeantBy(item, failure)).at(-1);
    if (listItem) failed.push({ listItem, failureReason: failure.reason || NO_REASON });
    pool = pool.filter((item) => !isMeantBy(item, failure));
  }
  return failed;
}

function isMeantBy(item: ListItem, { itemType, itemName, csin, dealInfo }: ItemFailure): boolean {
  const agrees = (named: string | undefined, own: string | undefined) => !named || named === own;
  return (
    agrees(itemType, item.itemType) &&
    agrees(itemName, item.value) &&
    agrees(csin, item.csinInfo?.csin) &&
    agrees(dealInfo?.corvaneDealId, item.dealInfo?.corvaneDealId)
  );
}
