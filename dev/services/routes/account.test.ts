/*
 * Exercises the account routes through a test client that sends requests as Ann. Some tests first
 * change the client's `world` directly, and others read it afterwards to see what a request did.
 * Each test creates its own clients, so changes don't carry over.
 */
import { expect, test } from 'vitest';
import { capitol } from '../places';
import { createTestClients, itemNamed } from '../testClients';

test('returns a CSRF token for each scope, with its expiry time', () => {
  const { ann, clock } = createTestClients();
  // The parameter is repeated on purpose: two values must give two tokens, in the order requested.
  const { body } = ann('GET fetchCsrfTokens?scopes=korrin&scopes=other');
  expect(body).toMatchObject([{ scope: 'korrin', token: expect.any(String) }, { scope: 'other' }]);
  expect((body as { validUntil: number }[])[0]?.validUntil).toBeGreaterThan(clock.time);
});

test('returns treatments and settings for the requested names', () => {
  const { ann, world } = createTestClients();
  world.treatments.NEW_MENU = 'T1';
  world.remoteSettings.isJ4Eligible = 'true';
  // 'OTHER' was never set, so it must come back with the default 'C' instead of being left out.
  expect(ann('GET getpreferences', undefined, { 'x-crv-trivexs': 'NEW_MENU,OTHER' }).body).toEqual({
    trivexTreatments: { NEW_MENU: 'T1', OTHER: 'C' },
  });
  const names = JSON.stringify({ remoteSettings: ['isJ4Eligible', 'isTolloOwner'] });
  expect(ann('GET getremotesettings', undefined, { 'x-crv-remote-settings': names }).body).toEqual({
    remoteSettings: { isJ4Eligible: 'true', isTolloOwner: 'false' },
  });
  // A lone brace is not valid JSON, and must give a 400 instead of an unhandled exception.
  expect(ann('GET getremotesettings', undefined, { 'x-crv-remote-settings': '{' }).status).toBe(400);
});

test('moves an item to a wish list, or leaves it if the wish list is unknown', () => {
  const { ann, world } = createTestClients('standard');
  const { itemId: id, listId } = itemNamed(world, 'Charcoal');
  const [wishList] = ann('GET getlistinfos/?dataStore=WISH_LIST').body as [{ listId: string }];
  const moveTo = (destination: { listId: string }) =>
    ann('POST movelistitems', { listItems: [{ id }], origin: { listId }, destination }).status;
  // The failed move comes first, because the next line checks that the item is still on its list
  // under the same id.
  expect(moveTo({ listId: 'nowhere' })).toBe(400);
  expect(itemNamed(world, 'Charcoal').itemId).toBe(id);
  expect(moveTo(wishList)).toBe(200);
  // The lookup throws once no list has the item.
  expect(() => itemNamed(world, 'Charcoal')).toThrow();
});

test('finds stores near a location, and subscribed stores from anywhere', () => {
  const { ann } = createTestClients();
  // Reduces each place to its id, plus ' subscribed' if notifications are on, so that one
  // comparison covers both.
  const search = (more: object) => {
    const { places } = ann('POST getallplaces', { getSubscribedStores: true, ...more }).body as {
      places: { id: string; subscribedForGeofencing: boolean }[];
    };
    return places.map(({ id, subscribedForGeofencing }) => id + (subscribedForGeofencing ? ' subscribed' : ''));
  };
  const nearCapitol = {
    searchLocation: { geolocation: capitol },
    searchRadius: { distance: 0.5, unitOfMeasurement: 'MI' },
  };
  // Harborside is about 0.4 miles from the Capitol. The next store, on State Street, is about 0.9
  // miles away and so outside the radius.
  expect(search(nearCapitol)).toEqual(['place-10101']);
  expect(search({ searchLocation: { postalCode: '53562' } })).toContain('place-10103');
  expect(search({ searchLocation: { postalCode: '99999' } })).toEqual([]);
  expect(search({})).toContain('place-10101');

  ann('POST subscribePlaceForGeofenceNotification/place-10103', {});
  // The Middleton store is miles outside the radius and appears only because of the subscription.
  // Unsubscribing must remove it again.
  expect(search(nearCapitol)).toEqual(['place-10101', 'place-10103 subscribed']);
  ann('POST unsubscribePlaceForGeofenceNotification/place-10103', {});
  expect(search(nearCapitol)).toEqual(['place-10101']);
  expect(ann('POST subscribePlaceForGeofenceNotification/nowhere', {}).status).toBe(400);
});
