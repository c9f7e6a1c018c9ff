import type { PublicCall } from '../http';
import { ServiceError } from '../serviceError';
import { find } from '../world';
import type { Shopper } from './shoppers';

/** The marketplace's site identifies customers by a cookie. In the mock it contains their access token. */
export const SESSION_COOKIE = 'marketplace-session';
export const CSRF_HEADER = 'anti-csrftoken-q4y';

export function findShopper(call: PublicCall): Shopper | undefined {
  const customerId = findCustomerId(call);
  return customerId === undefined ? undefined : find(call.world.shoppers, customerId);
}

/** Rejects another customer's token. Accepts an empty one: the app fetches tokens only if a feature flag is on. */
export function checkCsrfToken(call: PublicCall): void {
  const token = call.request.headers[CSRF_HEADER] ?? '';
  if (token !== '' && find(call.world.csrfTokens, token) !== findCustomerId(call)) {
    throw new ServiceError('notAllowed', 'The token belongs to another customer');
  }
}

function findCustomerId({ world, request }: PublicCall): string | undefined {
  const cookies = new Map(
    (request.headers.cookie ?? '').split('; ').map((cookie) => cookie.split('=', 2) as [string, string]),
  );
  return find(world.tokens, cookies.get(SESSION_COOKIE) ?? '');
}
