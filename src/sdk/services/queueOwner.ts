import type { SdkTools } from '../config/tools';

/**
 * Returns a check that fails once the activity queue belongs to another customer. It still succeeds if the queue had no
 * owner yet.
 */
export function createSameOwnerCheck({ getQueueOwner }: Pick<SdkTools, 'getQueueOwner'>): () => boolean {
  const owner = getQueueOwner();
  return () => owner === undefined || owner === getQueueOwner();
}
