/** Matches the response to a batch creation with the temporary items. */

import type { FailedItem, ItemFailure, ItemInfoV2 } from './itemsV2';
import { transformItemV2ResponseToListItem } from './itemTransform';
import type { ListItem } from './lists';

const NO_REASON = 'No failure reason specified for this item';

export const isStringEqualCaseInsensitive = (one: string, other: string): boolean =>
  one.toLowerCase() === other.toLowerCase();

/** Returns the items that the service has created, and the temporary items without a match in the response. */
export function transformItemV2BatchToListItems(
  responses: readonly ItemInfoV2[],
  temporaryItems: readonly ListItem[],
): readonly [confirmed: readonly ListItem[], unmatched: readonly ListItem[]] {
  const pool = [...temporaryItems];
  const confirmed: ListItem[] = [];
  for (const response of responses) {
    const index = pool.findIndex((item) => isConfirmedBy(item, response));
    // Remove only this match: the customer may have added two equal items.
    const [match] = index < 0 ? [] : pool.splice(index, 1);
    if (match) confirmed.push(transformItemV2ResponseToListItem(response, match));
  }
  return [confirmed, pool];
}

function isConfirmedBy(item: ListItem, response: ItemInfoV2): boolean {
  if (item.itemType !== response.itemType) return false;
  switch (response.itemType) {
    case 'KEYWORD':
      return item.value === response.itemName;
    case 'CSIN':
      return item.csinInfo?.csin === response.csinInfo?.csin;
    case 'DEAL':
      return item.dealInfo?.corvaneDealId === response.dealInfo?.corvaneDealId;
    default:
      return false;
  }
}

/**
 * Returns the failed items with their reasons. If a failure matches several items, only the last one is returned. A
 * failure without any field matches all remaining items.
 */
export function getFailureReasonsForListItems(
  failures: readonly ItemFailure[],
  temporaryItems: readonly ListItem[],
): readonly FailedItem[] {
  let pool = temporaryItems;
  const failed: FailedItem[] = [];
  for (const failure of failures) {
    const listItem = pool.filter((item) => matchesFailure(item, failure)).at(-1);
    if (listItem) failed.push({ listItem, failureReason: failure.reason || NO_REASON });
    pool = pool.filter((item) => !matchesFailure(item, failure));
  }
  return failed;
}

function matchesFailure(item: ListItem, { itemType, itemName, csin, dealInfo }: ItemFailure): boolean {
  const matches = (named: string | undefined, own: string | undefined) => !named || named === own;
  return (
    matches(itemType, item.itemType) &&
    matches(itemName, item.value) &&
    matches(csin, item.csinInfo?.csin) &&
    matches(dealInfo?.corvaneDealId, item.dealInfo?.corvaneDealId)
  );
}
