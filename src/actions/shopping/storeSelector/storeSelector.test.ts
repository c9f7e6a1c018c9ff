import { expect, test } from 'vitest';
import { onUserSignedIn } from '~/actions/signIn/customer';
import { fetchStoresList } from '~/actions/stores/findStores';
import { isGroupByCategorySelector } from '~/selectors/preferences';
import { KETTERBY_BRAND_ID } from '~/state/shopping/brands';
import type { RoleId } from '~/state/shopping/places';
import { addShoppingTab } from '~/state/shopping/shoppingTabs';
import { getStoreSelectorView } from '~/state/shopping/storeSelector/getStoreSelectorView';
import { GVM_BRAND_ID } from '~/state/stores/eligibility';
import { ann } from '../../../../dev/services/people';
import { createTestApp } from '../../../../dev/testing/testApp';
import { openShoppingTab } from '../tabs/openShoppingTab';

const flags = {
  isIntegratedListStoreSelectorInStoreEnabledSelector: true,
  isInStoreBrandGVMEnabledSelector: true,
  isSolvoUserSelector: true,
};

/** Opens the sheet of the app, or of the brand's tab, with the places and stores of Madison. */
async function openSelectorSheet({ brandId, isOrdering = true }: { brandId?: string; isOrdering?: boolean } = {}) {
  const app = await createTestApp({
    flags: { ...flags, isOrderMyGroceryEnabledSelector: isOrdering },
    host: { permissions: { location: false, notifications: false } },
  });
  const { storeSelectors } = app.services;
  if (brandId) {
    const brand = { id: brandId, image: '', contextName: 'ketterby', brandRoles: ['InStore', 'Delivery', 'Pickup'] };
    const sections = { headerSection: { heading: '', subHeading: '' }, bannerSection: { brand }, corvaneBaseUrl: '' };
    app.store.dispatch(addShoppingTab({ tabId: brandId, ...sections }));
  } else await app.do(fetchStoresList(false));
  const selector = brandId ? storeSelectors.tab(brandId) : storeSelectors.app();
  const sheet = { isOpen: true };
  const close = selector.open(() => {
    sheet.isOpen = false;
    close();
  });
  await app.time.pass(1000);
  if (!brandId) selector.send({ type: 'brand', brandId: GVM_BRAND_ID });
  const view = () => getStoreSelectorView(selector.getState(), selector.getOptions());

  /** Taps the shopping mode if it isn't selected yet, then the place's card. Doesn't wait for the response. */
  function tap(role: RoleId, id: string) {
    if (!view().roles.some(({ item, isChosen }) => item === role && isChosen)) selector.send({ type: 'role', role });
    const cards = view().places;
    const card = cards.find(({ choice }) => choice[role]?.id === id);
    if (!card) throw new Error(`No ${id} among ${cards.map(({ choice }) => choice[role]?.id)}`);
    selector.send({ type: 'place', choice: card.choice });
  }
  return {
    ...app,
    selector,
    sheet,
    view,
    tap,
    async choose(role: RoleId, id: string) {
      tap(role, id);
      await app.time.pass(1000);
    },
    async enter(postalCode: string) {
      selector.send({ type: 'typing', isTyping: true });
      selector.send({ type: 'postalCode', postalCode });
      await app.time.pass(1000);
    },
    /** Shopping mode, place of each kind, postal code. */
    chosen() {
      const { onlineShoppingSelection, store } = app.state();
      const { role, deliveryAddress, pickupStore } = onlineShoppingSelection;
      const ids = [role, deliveryAddress?.id, pickupStore?.id, store.ingresses.at(-1)?.store.id, store.savedPostalCode];
      return ids.map((id) => id ?? '-').join(' ');
    },
    destination: () => app.world.shoppers[ann.customerId]?.destination.destinationValue,
  };
}

test('a chosen place replaces the previous one, on this device and at the marketplace', async () => {
  const app = await openSelectorSheet();
  const stored = () => [app.chosen(), app.destination()];
  await app.choose('Delivery', 'sams-place');
  expect(stored()).toEqual(['Delivery sams-place - - -', 'sams-place']);
  const { orbelData } = app.state().onlineShoppingSelection;
  expect(orbelData?.selectedDeliveryAddress?.id).toBe('sams-place');
  await app.choose('InStore', 'place-10101');
  expect(stored()).toEqual(['InStore - - place-10101 -', 'sams-place']);
  await app.choose('Pickup', 'pickup-2');
  expect(stored()).toEqual(['Pickup - pickup-2 - -', 'pickup-2']);
  expect(app.state().onlineShoppingRoot.cachedOrbel.locationId).toBe('pickup-2');
  await app.enter('53711');
  expect(stored()).toEqual(['Pickup - - - 53711', '53711']);
  expect(app.sheet.isOpen).toBe(true);
});

test('a choice closes the sheet if ordering is off; tapping the selected store deselects it', async () => {
  const app = await openSelectorSheet({ isOrdering: false });
  await app.choose('InStore', 'place-10101');
  expect([app.chosen(), app.sheet.isOpen]).toEqual(['InStore - - place-10101 -', false]);
  const close = app.selector.open(() => close());
  await app.time.pass(1000);
  await app.choose('InStore', 'place-10101');
  expect(app.chosen()).toBe('InStore - - - -');
});

test('a postal code that is rejected, or gets no response, changes nothing', async () => {
  const app = await openSelectorSheet();
  await app.choose('Delivery', 'home');
  app.clearRequests();
  await app.enter('5370');
  expect(app.requests.filter(({ path }) => path.includes('address-change'))).toEqual([]);
  await app.enter('00100');
  expect([app.view().problem, app.chosen()]).toEqual(['postalCodeInputInvalidZipCode', 'Delivery home - - -']);
  app.setConditions('address-change', { isRequestLost: true }, 2);
  await app.enter('53711');
  expect([app.view().problem, app.chosen()]).toEqual(['postalCodeInputFailure', 'Delivery home - - -']);
});

test('a store whose list fails to load shows an error and keeps the previous choice', async () => {
  const app = await openSelectorSheet();
  await app.choose('Delivery', 'home');
  app.setConditions('getlistitems', { rejection: { status: 500, headers: {}, body: 'UnknownFailure' } }, 9);
  await app.choose('InStore', 'place-10101');
  expect([app.chosen(), app.view().places[0]?.isBusy]).toEqual(['Delivery home - - -', false]);
  expect(app.state().store.setStoreError?.message).toContain('Unable to load in-store view');
});

test('selecting a store turns off the sections by category, and another one does not turn them on again', async () => {
  const app = await openSelectorSheet();
  expect(isGroupByCategorySelector(app.state())).toBe(true);
  for (const store of ['place-10101', 'place-10102']) {
    await app.choose('InStore', store);
    expect(isGroupByCategorySelector(app.state())).toBe(false);
  }
});

test('drops a pending choice when the customer changes', async () => {
  const app = await openSelectorSheet();
  app.setConditions('address-change', { requestDelayMs: 3000 });
  app.tap('Delivery', 'sams-place');
  app.settings.user = { name: 'sam', isSolvo: true };
  await app.do(onUserSignedIn());
  await app.time.pass(5000);
  expect(app.chosen()).toBe('- - - - -');
  expect(app.view().screen).toBe('choose');
});

test('a tab stores its own choice, even if its brand had none before', async () => {
  const app = await openSelectorSheet({ brandId: KETTERBY_BRAND_ID });
  await app.choose('Delivery', 'home');
  const stored = () => app.state().onlineShoppingRoot.storeSelections[KETTERBY_BRAND_ID];
  expect(stored()).toMatchObject({ shoppingMode: 'Delivery', deliveryAddress: { id: 'home' } });
  expect(stored()?.inStoreState).toMatchObject({ lastKnownOrbelId: 'home', ingresses: [] });
  await app.enter('53711');
  expect(stored()).toMatchObject({ shoppingMode: 'Delivery', inStoreState: { savedPostalCode: '53711' } });
  expect([stored()?.deliveryAddress, app.chosen(), app.sheet.isOpen]).toEqual([undefined, '- - - - -', true]);
});

test('a reopened tab leaves the customer near the postal code entered there', async () => {
  const app = await openSelectorSheet({ brandId: KETTERBY_BRAND_ID });
  await app.choose('Delivery', 'home');
  app.selector.send({ type: 'role', role: 'InStore' });
  await app.enter('53711');
  await app.do(openShoppingTab(KETTERBY_BRAND_ID));
  expect(app.destination()).toBe('53711');
});
