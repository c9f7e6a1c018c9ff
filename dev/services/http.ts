import type { World } from './world';

export type ServiceRequest = {
  method: string;
  /** As it stands in the address: its segments are percent-encoded. */
  path: string;
  query: Readonly<Record<string, string>>;
  /** Names in lower case. */
  headers: Readonly<Record<string, string>>;
  /** Parsed JSON. What is no JSON stays a text, which every reader of records refuses. */
  body?: unknown;
};

export type ServiceResponse = {
  status: number;
  headers: Readonly<Record<string, string>>;
  /** A JSON value or, by the content type, plain text; absent when nothing is said. */
  body?: unknown;
};

/** A name that stands several times in the address gets all its values, joined by commas. */
export const queryOf = (parameters: URLSearchParams): Record<string, string> =>
  Object.fromEntries([...parameters.keys()].map((name) => [name, parameters.getAll(name).join(',')]));

const JSON_HEADERS = { 'content-type': 'application/json' };
const TEXT_HEADERS = { 'content-type': 'text/plain;charset=UTF-8' };
const PAGE_HEADERS = { 'content-type': 'text/html;charset=UTF-8' };

export const json = (body: unknown, status = 200): ServiceResponse => ({ status, headers: JSON_HEADERS, body });
export const text = (body: string, status = 200): ServiceResponse => ({ status, headers: TEXT_HEADERS, body });
export const page = (body: string, status = 200): ServiceResponse => ({ status, headers: PAGE_HEADERS, body });
/** For pages that show what people have written. */
export const escapeHtml = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);
/** Carried out, nothing to tell. */
export const nothing: ServiceResponse = { status: 200, headers: JSON_HEADERS };

/**
 * Time and ids come from outside, so that one seed repeats a whole history. No id may look like a whole number:
 * records would put it before the others, and lists and items would lose their order.
 */
export type Dependencies = { now(): number; newId(): string };

export type PublicCall = {
  world: World;
  now: number;
  newId(): string;
  request: ServiceRequest;
  /** Who asks, when the access token says so. */
  customerId: string | undefined;
};
export type Call = PublicCall & { customerId: string };

/** The body as it goes over the wire. */
export function bodyText({ headers, body }: ServiceResponse): string {
  if (body === undefined) return '';
  return headers !== JSON_HEADERS && typeof body === 'string' ? body : JSON.stringify(body);
}
