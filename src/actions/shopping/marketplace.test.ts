import { expect, test } from 'vitest';
import { GVM_BRAND_ID } from '~/state/stores/eligibility';
import { json } from '../../../dev/services/http';
import { ann } from '../../../dev/services/people';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { setRemoteAndCachedOrbelLocationId } from './currentPlace';
import { logStoreSelectorBIMetricsAction } from './logSelection';

/** Runs a request with the app's services, and advances time until it settles. */
const withServices = <Result>(app: TestApp, request: (services: TestApp['services']) => Promise<Result>) =>
  app.do((_, __, services) => request(services));

const places = (app: TestApp) =>
  withServices(app, async ({ listApi, orbelService }) => {
    await listApi.getShoppingMetadata();
    return orbelService.getOrbelData();
  });

test.each([[false], [true]])(
  'reads the addresses and pickup stores of each brand (new site: %s)',
  async (isNewSite) => {
    const flags = { shouldCallQuellorForAddressSelection: isNewSite, shouldCallQuellorForLocationLabel: isNewSite };
    const app = await createTestApp({ flags });
    const data = await places(app);
    const isOffered = (brandId: string) =>
      Object.fromEntries((data?.deliveryAddresses[brandId] ?? []).map(({ id, unselectable }) => [id, !unselectable]));
    expect(isOffered(GVM_BRAND_ID)).toEqual({ home: true, 'sams-place': true, cabin: false });
    expect(isOffered('BRANDBRIZO000002')).toEqual({ home: true, 'sams-place': true, cabin: true });
    expect(data?.pickupStores[GVM_BRAND_ID]?.map(({ name }) => name)).toEqual(['Harborside', 'Orchard Hill']);
    expect(data).toMatchObject({ destinationType: 'ADDRESS_ID', currentAddressId: 'home' });
    const label = await withServices(app, ({ orbelService }) => orbelService.getLocationLabel());
    expect(label).toEqual({ type: 'ADDRESS_ID', value: 'home' });
  },
);

test.each([
  ['keeps', 'US', 0],
  ['drops', 'UK', 1],
])('%s the stored brands after a restart in the marketplace %s', async (_, marketplace, requests) => {
  const { storage, ...app } = await createTestApp({ host: { marketplace: 'US' } });
  await app.do((_, __, { listApi }) => listApi.getShoppingMetadata());
  await app.time.pass(10_000);
  const restarted = await createTestApp({ storage, host: { marketplace } });
  await restarted.do((_, __, { listApi }) => listApi.getShoppingMetadata());
  expect(restarted.sent('get-shopping-metadata')).toHaveLength(requests);
});

test('rejects if the places of one brand fail; a failed location label is `undefined`', async () => {
  const app = await createTestApp();
  app.setConditions(({ query }) => query.storeContext === 'brizo', { rejection: { status: 500, headers: {} } });
  await expect(places(app)).rejects.toThrow('HttpClient#fetch failure when calling GET');
  app.setConditions('get-location-label', { isRequestLost: true }, 2);
  expect(await withServices(app, ({ orbelService }) => orbelService.getLocationLabel())).toBeUndefined();
});

const destination = (app: TestApp) => app.world.shoppers[ann.customerId]?.destination.destinationValue;

test('the service keeps the last chosen location, even if the request before is slower', async () => {
  const app = await createTestApp();
  app.setConditions('address-change', { requestDelayMs: 4000 });
  const results = await withServices(app, ({ orbelService }) =>
    Promise.all([
      orbelService.setOrbelAddress('cabin'),
      orbelService.setOrbelZipcode('53711'),
      orbelService.setOrbelZipcode('00000'),
    ]),
  );
  expect([results, destination(app)]).toEqual([[true, 'accepted', 'rejected'], '53711']);

  // Aborted after five seconds: it must not arrive after the next request.
  app.setConditions('address-change', { requestDelayMs: 8000 });
  const later = await withServices(app, ({ orbelService }) =>
    Promise.all([orbelService.setOrbelZipcode('53703'), orbelService.setOrbelAddress('home')]),
  );
  await app.time.pass(10_000);
  expect([later, destination(app)]).toEqual([['failed', true], 'home']);
});

test('a change of location that fails late clears only its own location from the state', async () => {
  const app = await createTestApp();
  const { dispatch } = app.store;
  const cached = () => app.state().onlineShoppingRoot.cachedOrbel.locationId;
  app.setConditions('address-change', { responseDelayMs: 3_000, rejection: json({}, 500) });
  void dispatch(setRemoteAndCachedOrbelLocationId('cabin'));
  await app.do(setRemoteAndCachedOrbelLocationId('home'));
  expect(cached()).toBe('home');
  app.setConditions('address-change', { rejection: json({}, 500) });
  await app.do(setRemoteAndCachedOrbelLocationId('cabin'));
  expect(cached()).toBeUndefined();
});

test('drops a queued location when the customer changes', async () => {
  const app = await createTestApp();
  app.setConditions('address-change', { requestDelayMs: 3000 });
  const addressService = app.services.orbelService;
  const results = Promise.all([addressService.setOrbelAddress('cabin'), addressService.setOrbelAddress('sams-place')]);
  await app.time.pass(1000);
  app.services.listApi.changeCustomer('crvn1.account.SAM');
  await app.time.pass(5000);
  expect([await results, destination(app)]).toEqual([[true, false], 'cabin']);
});

test("does not abort slow reports to the marketplace's own analytics", async () => {
  const app = await createTestApp();
  app.setConditions('logbiStoreSelector', { requestDelayMs: 8000 });
  app.store.dispatch(
    logStoreSelectorBIMetricsAction('store_selector_cx_reset', { brandId: GVM_BRAND_ID, role: 'Delivery' }),
  );
  await app.time.pass(10_000);
  const event = { eventName: 'store_selector_cx_reset', customerId: '', brandId: GVM_BRAND_ID, role: 'Delivery' };
  expect(app.sent('logbiStoreSelector')).toMatchObject([{ biStoreSelectorEvent: event }]);
});

test('finds products by the encrypted name of an item, with formatted prices', async () => {
  const app = await createTestApp();
  const request = {
    keyword: 'encrypted:Ground coffee',
    addressId: 'home',
    brandId: GVM_BRAND_ID,
    role: 'Delivery',
  } as const;
  const products = await withServices(app, ({ recommendationsService }) =>
    recommendationsService.getProductRecommendations(request),
  );
  expect(products?.[0]).toMatchObject({ buyingPrice: '$7.49', regularPrice: '$8.99', discountPercentOff: '17%' });
  expect(app.sent('getProductRecommendations')).toEqual([{ ...request, role: 'delivery' }]);
});
