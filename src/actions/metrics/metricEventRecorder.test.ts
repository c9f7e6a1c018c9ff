import { expect, test } from 'vitest';
import { appLoad } from '~/state/appState';
import { parseUrl } from '~/state/deeplinks/parseUrl';
import { fetchJ4StoreSelectorDataSuccess } from '~/state/stores/store';
import { createTestApp } from '../../../dev/testing/testApp';

test('adds the selected store to an event, even if only the host knows the store', async () => {
  const app = await createTestApp();
  app.store.dispatch(appLoad(() => {}, 'active', parseUrl('app://list?clmBrandId=brand&instore=true')));
  const place = { name: 'Corner', city: 'Madison', postalCode: '53703', countryCode: 'US' };
  const store = { storeRegion: 'region-1', brandId: 'brand' };
  app.store.dispatch(fetchJ4StoreSelectorDataSuccess({ ...place, store }));
  app.services.metrics.startLogQuarn('Tap').recordEvent();
  await app.time.pass(1_000);
  expect(app.sent('logevents')).toMatchObject([{ providerPlaceId: 'region-1', providerPlaceType: 'CLM' }]);
});
