import { expect, test } from 'vitest';
import type { FeatureSelectorName } from '~/core/features/featureStore';
import type { OrbelAddress, OrbelStore, RoleId } from '~/state/shopping/places';
import type { IAppState } from '~/state/state';
import { GVM_BRAND_ID } from '~/state/stores/eligibility';
import { createTestApp } from '../../../dev/testing/testApp';
import * as offers from './itemOffers';

const online: readonly FeatureSelectorName[] = [
  'isIntegratedListEnabledSelector',
  'isIntegratedListStoreSelectorInStoreEnabledSelector',
  'isIntegratedListStoreSelectorDeliveryEnabledSelector',
  'isIntegratedListStoreSelectorPickupEnabledSelector',
];
const tabs = [...online, 'isTabFrameworkWithShoppingTabEnabledSelector'] as const;

type Situation = {
  flags?: readonly FeatureSelectorName[];
  /** The chosen shopping mode, with a location for it. */
  chosen?: RoleId;
  isInStore?: boolean;
  isShared?: boolean;
  isCompleted?: boolean;
  /** The shopping mode in the tab used last. */
  lastTab?: RoleId;
  isShoppingTab?: boolean;
};

async function offered({ flags = online, chosen, lastTab, ...rest }: Situation): Promise<string> {
  const app = await createTestApp({ flags: Object.fromEntries(flags.map((name) => [name, true])) });
  const initial = app.state();
  const [listId, list] = [...initial.list.allLists][0] ?? ['', undefined];
  if (!list) throw new Error('There is no list');
  const ingress = { type: 'Manual', dateTime: 1, store: { id: 'S1', brandId: GVM_BRAND_ID } };
  const preference = { brandId: GVM_BRAND_ID, shoppingMode: lastTab, inStoreState: { ingresses: [] } };
  const state = {
    ...initial,
    store: { ...initial.store, ingresses: rest.isInStore ? [ingress] : [] },
    list: {
      ...initial.list,
      allLists: new Map([
        [listId, { ...list, listInfo: { ...list.listInfo, ...(rest.isShared && { shareType: 'SHARED_LIST' }) } }],
      ]),
    },
    onlineShoppingSelection:
      (chosen && {
        ...{ brandId: GVM_BRAND_ID, role: chosen },
        deliveryAddress: { id: 'A1' } as OrbelAddress,
        ...(chosen === 'Pickup' && { pickupStore: { id: 'P1' } as OrbelStore }),
      }) ||
      {},
    uiState: {
      ...initial.uiState,
      lastUsedShoppingTab: lastTab && GVM_BRAND_ID,
      tabViewState: { tabs: [{ type: 'LIST_TAB' }] },
    },
    onlineShoppingRoot: { ...initial.onlineShoppingRoot, storeSelections: { [GVM_BRAND_ID]: preference } },
  } as unknown as IAppState;
  const isListTab = !rest.isShoppingTab;
  const results = {
    inStore: offers.shouldShowInStore(state),
    delivery: offers.shouldShowOnlineShoppingDelivery(state),
    pickup: offers.shouldShowOnlineShoppingPickup(state),
    products: offers.shouldDisplayShopTheKeyword(state, { completed: rest.isCompleted ?? false }, isListTab),
    logo: offers.shouldDisplayBrandLogoHeader(state, isListTab),
    elsewhere: offers.shouldShowShopOnCorvane(state, isListTab),
    shopFor: offers.shouldShowShopForSection(state),
  };
  return Object.entries(results)
    .flatMap(([name, isShown]) => (isShown ? name : []))
    .join(' ');
}

test.each<[string, Situation, string]>([
  ['nothing chosen', {}, 'shopFor'],
  ['delivery', { chosen: 'Delivery' }, 'delivery products logo'],
  ['delivery, for a completed item', { chosen: 'Delivery', isCompleted: true }, 'delivery logo'],
  ['pickup, with an address left over from delivery', { chosen: 'Pickup' }, 'pickup products logo'],
  ['a selected store takes precedence', { chosen: 'Delivery', isInStore: true }, 'inStore logo'],
  ['a store without a brand chosen', { isInStore: true }, 'inStore'],
  ["another customer's list", { chosen: 'Delivery', isInStore: true, isShared: true }, ''],
  ['delivery, but the app does not offer it', { chosen: 'Delivery', flags: online.slice(0, 2) }, 'shopFor'],
  ['a store, enabled by the other flag', { isInStore: true, flags: ['isTreskIntegrationEnabledSelector'] }, 'inStore'],
  ['tabs, none of them used', { flags: tabs }, 'products logo elsewhere'],
  ['tabs, the last one used for delivery', { flags: tabs, lastTab: 'Delivery' }, 'products logo'],
  ['tabs, the last one used for delivery and open', { flags: tabs, lastTab: 'Delivery', isShoppingTab: true }, ''],
  ['tabs, the last one used in the store', { flags: tabs, lastTab: 'InStore' }, 'elsewhere'],
  ['tabs, the last one used in the store and open', { flags: tabs, lastTab: 'InStore', isShoppingTab: true }, 'logo'],
])('selects the offers for: %s', async (_, situation, expected) => {
  expect(await offered(situation)).toBe(expected);
});

test.each<[string, object, [isInSync: boolean, isShown: boolean]]>([
  ['nothing chosen', {}, [false, false]],
  ["the customer's address at the marketplace", { deliveryAddress: { id: 'A1' } }, [true, true]],
  ['another address', { deliveryAddress: { id: 'A2' } }, [false, false]],
  [
    'another address, while the marketplace is being asked',
    { deliveryAddress: { id: 'A2' }, fetchOrbelDataStarted: true },
    [false, true],
  ],
  [
    'the pickup store, with an old address left over',
    { deliveryAddress: { id: 'A2' }, pickupStore: { id: 'P1' } },
    [true, true],
  ],
  [
    'the same address after a failed read',
    { deliveryAddress: { id: 'A1' }, fetchOrbelDataFailed: true },
    [false, false],
  ],
])('compares the choice with the location at the marketplace: %s', (_, choice, expected) => {
  const orbelData = { selectedDeliveryAddress: { id: 'A1' }, selectedPickupStore: { id: 'P1' } };
  const state = { onlineShoppingSelection: { orbelData, ...choice } } as unknown as IAppState;
  expect([
    offers.isOrbelDataInSyncWithOnlineShoppingSelection(state),
    offers.isEligibleToSeeOnlineShoppingSelection(state),
  ]).toEqual(expected);
});
