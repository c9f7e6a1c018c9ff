import { SESSION_COOKIE } from '../services/marketplace/session';
import { people } from './account';
import type { HostSettings } from './settings';

/** The marketplace's site knows the customer by a cookie, which the app sets when somebody signs in. */
export const getSessionCookie = ({ user }: HostSettings): string | undefined =>
  user && `${SESSION_COOKIE}=${people[user.name].accessToken}`;

export function setSessionCookie(settings: HostSettings): void {
  // biome-ignore lint/suspicious/noDocumentCookie: the newer way is asynchronous, and the screen may ask at once.
  document.cookie = `${getSessionCookie(settings) ?? `${SESSION_COOKIE}=; max-age=0`}; path=/`;
}
