import { Refusal } from '../refusal';
import type { VisitorCall } from '../wire';
import { find } from '../world';
import type { Shopper } from './shoppers';

/** The site knows its customers by a cookie. Here it holds their access token. */
export const SESSION_COOKIE = 'marketplace-session';
export const CSRF_HEADER = 'anti-csrftoken-q4y';

export function shopperOf(call: VisitorCall): Shopper | undefined {
  const customerId = customerOf(call);
  return customerId === undefined ? undefined : find(call.world.shoppers, customerId);
}

/** An empty token does: the site asks for one only where the app is told to send it. One of somebody else does not. */
export function checkCsrfToken(call: VisitorCall): void {
  const token = call.request.headers[CSRF_HEADER] ?? '';
  if (token !== '' && find(call.world.csrfTokens, token) !== customerOf(call)) {
    throw new Refusal('notAllowed', 'The token belongs to another customer');
  }
}

function customerOf({ world, request }: VisitorCall): string | undefined {
  const cookies = new Map(
    (request.headers.cookie ?? '').split('; ').map((cookie) => cookie.split('=', 2) as [string, string]),
  );
  return find(world.tokens, cookies.get(SESSION_COOKIE) ?? '');
}
