import { expect, test } from 'vitest';
import { setFeatureStore } from '~/core/features/current';
import { AbstractFeatureStore, type FeatureSelectorName } from '~/core/features/featureStore';
import { KETTERBY_BRAND_ID } from '~/state/shopping/brands';
import type { IAppState } from '~/state/state';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';
import { appStoreSelectorOptions } from './storeSelectorOptions';

const brandRoles = ['InStore', 'Delivery', 'Pickup', 'Drone'];
const brands = { greyvale: GVM_BRAND_ID, brizo: BRIZO_BRAND_ID, ketterby: KETTERBY_BRAND_ID };

const inStore = 'isIntegratedListStoreSelectorInStoreEnabledSelector';
const greyvale = 'isInStoreBrandGVMEnabledSelector';
const brizo = 'isInStoreBrandBrizoEnabledSelector';
const member = 'isSolvoUserSelector';

test.each<[string, readonly FeatureSelectorName[], Record<string, string>]>([
  ['other customers shop only in stores', [inStore, greyvale], { greyvale: 'InStore', ketterby: 'InStore' }],
  [
    'other customers have no shopping mode if the app offers no in-store mode',
    [greyvale],
    { greyvale: '', ketterby: '' },
  ],
  [
    'members have all modes of a brand, and the in-store mode only if its flag is on',
    [member, inStore, brizo],
    { greyvale: 'Delivery Pickup', brizo: 'InStore Delivery Pickup', ketterby: 'InStore Delivery Pickup' },
  ],
  [
    'members have no in-store mode if the app does not offer it',
    [member, greyvale, brizo],
    { greyvale: 'Delivery Pickup', brizo: 'Delivery Pickup', ketterby: 'Delivery Pickup' },
  ],
])('%s', (_, flags, expected) => {
  const features = new AbstractFeatureStore();
  setFeatureStore(Object.assign(features, Object.fromEntries(flags.map((name) => [name, () => true]))));
  const options = appStoreSelectorOptions({ clmStoreConfig: {} } as IAppState);
  const offered = Object.entries(brands).flatMap(([name, id]) => {
    const brand = { id, image: '', contextName: '', brandRoles };
    return options.isBrandOffered(brand) ? [[name, options.rolesOf(brand).join(' ')]] : [];
  });
  expect(Object.fromEntries(offered)).toEqual(expected);
  setFeatureStore();
});
