import type { Shareable } from '~/sdk/model/metadata';
import { stringOr } from '~/sdk/model/reading';

/** What the service tells of a link with which somebody shares a list. */
export type SharedLink = {
  /** Empty where the service names no list. */
  readonly ownerListId: string;
  /** The same list may be known to a household under ids of its own: they stand behind the owner's, the last one counts. */
  readonly listIds: readonly string[];
  readonly ownerCustomerId: string;
  readonly isExpired: boolean;
};

const HOUSEHOLD_SHAREABLE_LIST_ID_DELIMITER = '#&&#';

export function readSharedLink(shareable: Shareable | undefined): SharedLink {
  const listIds = stringOr(shareable?.ownerListId, '').split(HOUSEHOLD_SHAREABLE_LIST_ID_DELIMITER);
  const [ownerListId = ''] = listIds;
  const isExpired = shareable?.effectiveStatus === 'EXPIRED';
  return { ownerListId, listIds, ownerCustomerId: stringOr(shareable?.ownerCustomerId, ''), isExpired };
}
