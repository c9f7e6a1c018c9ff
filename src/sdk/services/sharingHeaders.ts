import type { IHttpHeadersDelegationHandler } from '../config/sdkConfig';
import { HEADERS } from './baseService';

/** Says that a shared list is read without the customer's own access. A fixed mark, no credential. */
export const UNAUTHENTICATED_TOKEN = 'unauthenticated';

/** The share id of a link in place of the customer's access token. */
export function createHttpHeadersDelegationHandlerForSharing(
  shareIdToken: string | null | undefined,
): IHttpHeadersDelegationHandler {
  const headers: Record<string, string> = {};
  if (shareIdToken) {
    headers[HEADERS.X_CRV_SHAREDID_TOKEN] = shareIdToken;
    headers[HEADERS.X_CRV_ACCESS_TOKEN] = UNAUTHENTICATED_TOKEN;
  }
  return { shouldAcceptDelegation: () => true, getHeaders: () => headers };
}
