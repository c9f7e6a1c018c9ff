import { expect, test, vi } from 'vitest';
import { featureStore } from '~/core/features/current';
import { getIStoreFromJ4StoreSelectorData } from '~/state/stores/j4Store';
import { anApp } from '../../../dev/simulation/anApp';
import { setStoreForInStoreView } from './chooseStore';

test('no store stays half chosen when the host does not tell what the list is to be read with', async () => {
  const app = await anApp({ flags: { isIntegratedListStoreSelectorInStoreEnabledSelector: true } });
  Object.assign(featureStore(), { isFastPathFeatureSupported: () => true });
  vi.spyOn(app.services.lorunService, 'getLORUNApplicationId').mockRejectedValue(new Error('No regions'));
  const place = { name: 'Corner', city: 'Madison', postalCode: '53703', countryCode: 'US' };
  const store = getIStoreFromJ4StoreSelectorData({ ...place, store: { storeRegion: 'R1', brandId: 'B1' } });

  const callback = vi.fn();
  await app.do(setStoreForInStoreView(store, 'Manual', callback));
  expect(callback).toHaveBeenCalledExactlyOnceWith(new Error('Unable to load in-store view, please try later.'));
  expect(app.state().store.storeIdsWaitingForSelection).toEqual([]);
  expect(app.state().store.inStoreRequestMetadataOverride).toBeUndefined();
});
