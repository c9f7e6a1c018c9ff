import { SESSION_COOKIE } from '../services/marketplace/session';
import { people } from './account';
import type { HostSettings } from './settings';

/** Returns the cookie by which the marketplace's site identifies the customer. The app sets it at each sign-in. */
export const getSessionCookie = ({ user }: HostSettings): string | undefined =>
  user && `${SESSION_COOKIE}=${people[user.name].accessToken}`;

export function setSessionCookie(settings: HostSettings): void {
  const cookie = `${getSessionCookie(settings) ?? `${SESSION_COOKIE}=; max-age=0`}; path=/`;
  // In a frame of another site, such as an editor's preview, browsers accept only a partitioned cookie. Safari accepts
  // only the other one, because the page is served without HTTPS.
  // biome-ignore lint/suspicious/noDocumentCookie: `cookieStore` is asynchronous, too late for the first request.
  for (const attributes of ['', '; SameSite=None; Secure; Partitioned']) document.cookie = cookie + attributes;
}
