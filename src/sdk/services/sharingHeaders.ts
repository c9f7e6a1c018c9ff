import type { IHttpHeadersDelegationHandler } from '../config/sdkConfig';
import { HEADERS } from './baseService';

/** Replaces the access token if a list is read with a share id. A fixed marker, not a credential. */
export const UNAUTHENTICATED_TOKEN = 'unauthenticated';

/** Sends the share id of a link instead of the customer's access token. */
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
