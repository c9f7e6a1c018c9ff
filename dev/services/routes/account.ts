/*
 * Answers the requests of the list service that are not about list contents, mostly by reading
 * from or writing to the shared `world`. Routes in `accountRoutes` need a signed-in customer,
 * while `publicAccountRoutes` check access themselves. The analytics routes share `accept`, which
 * checks the body and stores nothing.
 */
import { json, type PublicCall, type ServiceResponse, text } from '../http';
import { findItem, removeItem } from '../lists/items';
import { accessibleList } from '../lists/lists';
import { isRecord, readRecord, readRecords, readString } from '../reading';
import type { Routes } from '../route';
import { ServiceError } from '../serviceError';
import { find } from '../world';

const CSRF_TOKEN_LIFETIME_MS = 15 * 60_000;
const UNAUTHENTICATED = 'unauthenticated';

/** What the list service offers besides lists: CSRF tokens, treatments, settings, wish lists and analytics sinks. */
export const accountRoutes: Routes = {
  'GET getCsrfToken': ({ newId }) => json({ csrfToken: newId() }),
  'GET fetchCsrfTokens': ({ request, newId, now, world, customerId }) => {
    // Repeated `scopes` parameters arrive here as one string separated by commas. A missing
    // parameter is rejected as invalid input.
    const scopes = readString(request.query.scopes, 'scopes').split(',');
    const tokens = scopes.map((scope) => ({ scope, token: newId(), validUntil: now + CSRF_TOKEN_LIFETIME_MS }));
    // Remembers whose token it is, because the marketplace's CSRF check compares the token's owner
    // with the customer of the session.
    for (const { token } of tokens) world.csrfTokens[token] = customerId;
    return json(tokens);
  },

  'GET getpreferences': ({ world, request }) => {
    // Splitting an empty header gives one empty name, which the filter removes. The answer is then
    // an empty object.
    const names = (request.headers['x-crv-trivexs'] ?? '').split(',').filter((name) => name !== '');
    return json({ trivexTreatments: pickValues(names, world.treatments, 'C') });
  },
  'GET getremotesettings': ({ world, request }) =>
    json({
      remoteSettings: pickValues(settingNames(request.headers['x-crv-remote-settings']), world.remoteSettings, 'false'),
    }),

  'GET getlistinfos': ({ world, customerId }) =>
    json((find(world.customers, customerId)?.wishLists ?? []).map(({ listId, listName }) => ({ listId, listName }))),
  'POST movelistitems': (call) => {
    const body = readRecord(call.request.body);
    const list = accessibleList(call, readString(readRecord(body.origin, 'origin').listId, 'listId'));
    const { listId } = readRecord(body.destination, 'destination');
    // Only the customer's own wish lists are searched, so another customer's id is reported as not
    // found.
    const wishList = find(call.world.customers, call.customerId)?.wishLists.find((other) => other.listId === listId);
    if (!wishList) throw new ServiceError('listNotFound', `There is no wish list ${listId}`);
    // Looks up all items before the first one moves, so that a lookup that throws leaves both
    // lists unchanged.
    const items = readRecords(body.listItems, 'listItems').map(({ id }) => findItem(call, list, readString(id, 'id')));
    for (const item of items) {
      removeItem(list, item);
      // Wish lists store names only, so the item's id and other details are gone after the move.
      wishList.items.push(item.name);
    }
    return json({ movedItems: items.length });
  },

  'POST publishamplitude': accept,
  'POST logmetadata': accept,
  'POST logdebugdata': accept,
};

/** Accepts events from signed-out customers, too. */
export const publicAccountRoutes: Routes<PublicCall> = {
  'POST logevents': (call) => {
    // A signed-out client must say so by sending the literal 'unauthenticated' as its token. A
    // missing or unknown token gets an error instead, so that an expired session is noticed.
    if (call.customerId === undefined && call.request.headers['x-crv-access-token'] !== UNAUTHENTICATED) {
      throw new ServiceError('notSignedIn', 'The access token is missing or expired');
    }
    return accept(call);
  },
};

/** Tests read the events from the recorded requests. */
function accept({ request }: PublicCall): ServiceResponse {
  readRecord(request.body);
  return text('Accepted', 202);
}

/**
 * Every requested name gets a value: for 'NEW_MENU' and 'OTHER', with only the first one set to
 * 'T1', the result is 'T1' and 'C'.
 */
const pickValues = (names: readonly string[], values: Record<string, string>, otherwise: string) =>
  Object.fromEntries(names.map((name) => [name, find(values, name) ?? otherwise]));

/**
 * A missing header becomes an empty string, which `JSON.parse` rejects. The empty `catch` lets
 * that case reach the same error as valid JSON without a `remoteSettings` array.
 */
function settingNames(header = ''): readonly string[] {
  try {
    const value: unknown = JSON.parse(header);
    const names = isRecord(value) ? value.remoteSettings : undefined;
    if (Array.isArray(names)) return names.map(String);
  } catch {}
  throw new ServiceError('invalidInput', 'x-crv-remote-settings must name the settings');
}
