import type { World } from './world';

export type ServiceRequest = {
  method: string;
  /** As in the URL, with percent-encoded segments. */
  path: string;
  query: Readonly<Record<string, string>>;
  /** Names in lower case. */
  headers: Readonly<Record<string, string>>;
  /** Parsed JSON. Invalid JSON stays a string, which `readRecord` rejects. */
  body?: unknown;
};

export type ServiceResponse = {
  status: number;
  headers: Readonly<Record<string, string>>;
  /** A JSON value, or a string for other content types. `undefined`: an empty body. */
  body?: unknown;
};

/** Joins the values of a repeated name with commas. */
export const queryOf = (parameters: URLSearchParams): Record<string, string> =>
  Object.fromEntries([...parameters.keys()].map((name) => [name, parameters.getAll(name).join(',')]));

const JSON_HEADERS = { 'content-type': 'application/json' };
const TEXT_HEADERS = { 'content-type': 'text/plain;charset=UTF-8' };
const PAGE_HEADERS = { 'content-type': 'text/html;charset=UTF-8' };

export const json = (body: unknown, status = 200): ServiceResponse => ({ status, headers: JSON_HEADERS, body });
export const text = (body: string, status = 200): ServiceResponse => ({ status, headers: TEXT_HEADERS, body });
export const page = (body: string, status = 200): ServiceResponse => ({ status, headers: PAGE_HEADERS, body });
export const escapeHtml = (value: string) => value.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);
export const emptyResponse: ServiceResponse = { status: 200, headers: JSON_HEADERS };

/**
 * Passed in, so that a simulation can repeat a run from its seed. Ids must not look like whole numbers: objects put
 * such keys first, and lists and items would lose their order.
 */
export type Dependencies = { now(): number; newId(): string };

export type PublicCall = {
  world: World;
  now: number;
  newId(): string;
  request: ServiceRequest;
  /** `undefined` without a valid access token. */
  customerId: string | undefined;
};
export type Call = PublicCall & { customerId: string };

/** Returns the body as sent over the network: a string, which shares no objects with the world. */
export function bodyText({ headers, body }: ServiceResponse): string {
  if (body === undefined) return '';
  return headers !== JSON_HEADERS && typeof body === 'string' ? body : JSON.stringify(body);
}
