import { expect, test } from 'vitest';
import type { FeatureSelectorName } from '~/core/features/featureStore';
import type { OnlineShoppingSelectionState } from '~/state/shopping/onlineShoppingSelection';
import type { OrbelAddress, OrbelStore } from '~/state/shopping/places';
import type { IAppState } from '~/state/state';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';
import { createTestApp } from '../../../dev/testing/testApp';
import { bannerTextSelector, linkTextSelector, shoppingModeSelector, shoppingModeText } from './storeLink';

const selector: readonly FeatureSelectorName[] = ['isStoreSelectorEnabledSelector'];
const ordering = [...selector, 'isOrderMyGroceryEnabledSelector'] as const;
const v1 = ['isStatusAwareStoreSelectorLaunched', 'isStatusAwareStoreSelectorV1Enabled'] as const;
const v2 = ['isStatusAwareStoreSelectorLaunched', 'isStatusAwareStoreSelectorV2Enabled'] as const;
/** Launched without a variant, which keeps the old texts. */
const launched = v1.slice(0, 1);

const deliveryAddress = { id: 'A1', title: 'Home' } as OrbelAddress;
const pickupStore = { id: 'P1', name: 'Orchard Hill', brandId: BRIZO_BRAND_ID } as OrbelStore;
const delivery = { brandId: GVM_BRAND_ID, role: 'Delivery', deliveryAddress } as const;
const pickup = { brandId: BRIZO_BRAND_ID, role: 'Pickup', pickupStore } as const;
const harborside = { id: 'S1', name: 'Harborside', brandId: GVM_BRAND_ID };

type Chosen = OnlineShoppingSelectionState & { store?: object };

test.each<[string, readonly FeatureSelectorName[], Chosen, string]>([
  ['nothing', [], {}, 'Shop your list| |Select a store'],
  ['nothing, with orders', ordering, {}, 'Shop your list| |Shop your list online or in store at Greyvale and Brizo'],
  ['a store', [], { store: harborside }, 'In-Store| Greyvale Harborside|In-Store Greyvale Harborside'],
  [
    'a store of another brand',
    [],
    { store: { ...harborside, brandId: 'B' } },
    'In-Store|  Harborside|In-Store  Harborside',
  ],
  ['an address', selector, delivery, 'Delivery| Greyvale to Home|Delivery Home'],
  [
    'an address that may be out of date',
    selector,
    { ...delivery, fetchOrbelDestinationFailed: true },
    'Delivery| Greyvale to Home|Select a store',
  ],
  ['a pickup store', selector, pickup, 'Pickup| Corvane Brizo Orchard Hill|Pickup Corvane Brizo Orchard Hill'],
  ['old texts without a variant', [...selector, ...launched], delivery, 'Delivery| Greyvale to Home|Delivery Home'],

  ['V1, nothing', v1, {}, 'Shop your list| |A smarter way to check off your list.'],
  ['V1, an address', v1, delivery, 'Delivery| Greyvale to Home|Change to pickup or in-store view'],
  ['V1, a pickup store', v1, pickup, 'Pickup| Corvane Brizo Orchard Hill|Change to delivery or in-store view'],
  ['V1, a store', v1, { ...delivery, store: harborside }, 'In-Store| Greyvale Harborside|Change to delivery or pickup'],
  ['V2, a store', v2, { store: harborside }, 'In-Store| Greyvale Harborside|Go back to shopping options'],
  [
    'an address and a pickup store',
    v1,
    { ...delivery, pickupStore },
    'Pickup| Greyvale to Home|Change to pickup or in-store view',
  ],
])('the link above the list: %s', async (_, flags, { store, ...onlineShoppingSelection }, expected) => {
  const app = await createTestApp({ flags: Object.fromEntries(flags.map((name) => [name, true])), isOpen: false });
  const initial = app.state();
  const ingresses = store ? [{ type: 'Manual', dateTime: 1, store }] : [];
  const state = { ...initial, onlineShoppingSelection, store: { ...initial.store, ingresses } } as unknown as IAppState;
  const texts = [
    shoppingModeText(shoppingModeSelector(state)),
    bannerTextSelector(state) || ' ',
    linkTextSelector(state),
  ];
  expect(texts.join('|')).toBe(expected);
});
