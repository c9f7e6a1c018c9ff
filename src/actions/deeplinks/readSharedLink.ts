import type { Shareable } from '~/sdk/model/metadata';
import { stringOr } from '~/sdk/model/reading';

/** A share link as the service describes it. */
export type SharedLink = {
  /** Empty if the service names no list. */
  readonly ownerListId: string;
  /**
   * The owner's list id, followed by the ids that the household has for the same list. The last one takes precedence.
   */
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
