import { expect, test, vi } from 'vitest';
import { handleDeeplink } from '~/actions/deeplinks/handleDeeplink';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onFetchItemsByListIdV2 } from '~/actions/fetch/fetchListItems';
import { onAddItemKeyword } from '~/actions/items/addItems';
import { onEditListItem } from '~/actions/items/changeItems';
import { onFetchCorvaneLists } from '~/actions/lists/wishLists';
import { onFetchProfiles } from '~/actions/profiles/fetchProfiles';
import { onCreateProfile, onSelectProfile } from '~/actions/profiles/selectProfile';
import { shareList } from '~/actions/sharing/shareList';
import { logStoreSelectorBIMetricsAction } from '~/actions/shopping/logSelection';
import { navigateToOrderMyGrocery } from '~/actions/shopping/orderMyGrocery';
import { addToCart, findProducts } from '~/actions/shopping/products/products';
import { recordChoice } from '~/actions/shopping/storeSelector/attempts';
import { getShoppingTab } from '~/actions/shopping/tabs/getShoppingTab';
import { onUserSignedIn } from '~/actions/signIn/customer';
import { isUserSignedIn, onRefreshAccessToken } from '~/actions/signIn/signIn';
import { setStoreForInStoreView } from '~/actions/stores/chooseStore';
import { changePostalCode } from '~/actions/stores/findStores';
import { fetchJ4StoreSelectorData } from '~/actions/stores/j4StoreActions';
import type { AppThunk } from '~/actions/thunk';
import { wait } from '~/sdk/http/timing';
import type { ListItem } from '~/sdk/model/lists';
import { currentListItemsSelector } from '~/sdk/state/list';
import { resetStore } from '~/sdk/state/listActions';
import { setOnlineShoppingSelection } from '~/state/shopping/onlineShoppingSelection';
import { forgetCustomer } from '~/state/signIn/forgetCustomer';
import type { IAppState } from '~/state/state';
import { GVM_BRAND_ID } from '~/state/stores/eligibility';
import { changeItemCategory } from '~/ui/items/itemMenu/changeItemCategory';
import { moveToList } from '~/ui/items/itemMenu/moveToList';
import { addAdvertisedProduct } from '~/ui/main/ads/addAdvertisedProduct';
import { people } from '../../dev/host/account';
import { presets } from '../../dev/host/presets';
import { text } from '../../dev/services/http';
import { capitol } from '../../dev/services/places';
import type { NetworkConditions } from '../../dev/simulation/services';
import { createTestApp, type TestApp } from '../../dev/testing/testApp';
import { loadApp } from './loadApp';
import { reducers } from './reducers';

/** Ann starts an action and has to wait. */
type Case = {
  readonly action: AppThunk<unknown>;
  /** The host's function, or the request, that takes four seconds. */
  readonly slow: string;
  /** By default, the service responds as usual. */
  readonly conditions?: Partial<NetworkConditions>;
  /** Text that the action leaves in the customer's requests, in the state, or in what the app shows and opens. */
  readonly trace: string;
  readonly prepare?: (app: TestApp) => unknown;
};

const link = 'app://list?action=addListItem&itemValues=Beans&itemTypes=itemName&source=message';
const kim = { personId: 'kim', firstName: 'Kim', enrolledInNorra: true };
const shop = { brandId: GVM_BRAND_ID, role: 'Delivery' } as const;
const offer = {
  csin: 'C11',
  offerListingId: 'offer-C11',
  uccToken: 'ucc-C11',
  title: '',
  imageUrl: '',
  merchantId: '',
};
const purchase = { product: { ...shop, ...offer }, positionIndex: 0, item: { id: '', encryptedValue: 'Milk' }, shop };

const firstItem = (state: IAppState) => currentListItemsSelector(state)[0] as ListItem;

/** Each is named after what must not reach the next customer. */
const cases: Record<string, Case> = {
  'items of the link that opened the app': {
    action: loadApp(link),
    slow: 'getUserInfoAsync',
    trace: '"value":"Beans"',
  },
  'items of a link that waits for the lists': {
    action: handleDeeplink(link),
    slow: 'getlistitems',
    trace: 'Beans',
    prepare: ({ store }) => store.dispatch(resetStore()),
  },
  'settings for the tour': {
    action: loadApp(),
    slow: 'getremotesettings',
    trace: 'lapsed long ago',
    prepare: ({ world }) => Object.assign(world.remoteSettings, { hasLapsedBazro: 'lapsed long ago' }),
  },
  'a request for a list': {
    action: onFetchItemsByListIdV2('Get_list_items', 'A1ANN-shopping-list'),
    slow: 'getMarketplaceInfoAsync',
    trace: 'A1ANN-shopping-list',
  },
  'versions of the stored lists': {
    action: onFetchAllItems('Get_list_items'),
    slow: 'getLORUNApplicationId',
    trace: '"eTagContext":{"lists":[{"listId":"A1ANN',
    prepare: (app) => app.do(setStoreForInStoreView(app.world.places['place-10101'] as never)),
  },
  'the household': {
    action: onFetchProfiles({ profiles: [kim], selectedPersonID: 'kim' }),
    slow: 'getDeploymentStageAsync',
    trace: 'Kim',
  },
  'a new profile': { action: onCreateProfile({ ...kim }), slow: 'getDeploymentStageAsync', trace: 'Kim' },
  'the event of a new profile': { action: onCreateProfile({ ...kim }), slow: 'ravik/profiles', trace: 'CREATE_SUBMIT' },
  'a selected profile': {
    action: onSelectProfile(kim, undefined, 'Select_profile'),
    slow: 'getApplicationInstallIdAsync',
    trace: '"actor":"kim"',
  },
  'the event of a selected profile': {
    action: onSelectProfile(kim, undefined, 'Select_profile'),
    slow: 'setActorWithActiveAccount',
    trace: 'SELECT_PROFILE_DONE',
  },
  'a shared list': { action: shareList(), slow: 'getUserInfoAsync', trace: 'Milk' },
  'a product in the cart': {
    action: addToCart(purchase),
    slow: 'addtobrizocart',
    trace: 'offer-C11',
    // Sent again once it has failed.
    conditions: { isRequestLost: true },
  },
  'the event of a product in the cart': {
    action: addToCart(purchase),
    slow: 'addtobrizocart',
    trace: 'logbiaddtocart',
  },
  'a search for products': {
    action: findProducts('encrypted:Milk', shop),
    slow: 'fetchCsrfTokens',
    trace: 'encrypted:Milk',
  },
  'a token for the marketplace': {
    action: findProducts('encrypted:Milk', shop),
    slow: 'fetchCsrfTokens',
    trace: '"csrfTokens":[{',
  },
  'the event of an automatic choice': {
    action: logStoreSelectorBIMetricsAction('Online_shopping_auto_ingress', shop),
    slow: 'fetchCsrfTokens',
    trace: 'logbiStoreSelector',
  },
  'the event of a choice in the store selector': {
    action: recordChoice('Online_shopping_select_store', shop, {
      isTokenNeeded: true,
      customerId: '',
      marketPlaceId: '',
    }),
    slow: 'fetchCsrfTokens',
    trace: 'logbiStoreSelector',
  },
  'the order page': {
    action: navigateToOrderMyGrocery(),
    slow: 'getDeploymentStageAsync',
    trace: 'A1ANN-shopping-list',
    prepare: ({ store }) => store.dispatch(setOnlineShoppingSelection(shop)),
  },
  'the home address': { action: getShoppingTab(), slow: 'get-address-selections', trace: '"locationId":"home"' },
  'shopping tabs': {
    action: getShoppingTab(),
    slow: 'getCorvaneBaseUrl',
    trace: '"type":"SHOPPING_TAB"',
    // The first time, an earlier step calls the slow function, too.
    prepare: (app) => app.do(getShoppingTab()),
  },
  'a search for stores near the home address': {
    action: getShoppingTab(),
    slow: 'get-address-selections',
    trace: '"postalCode":"53704"',
  },
  'a postal code, while the device is located': {
    action: changePostalCode('53711', true),
    slow: 'getCurrentLocation',
    trace: '"searchLocation":{"postalCode":"53711"}',
  },
  'a postal code, while the search is prepared': {
    action: changePostalCode('53711', true),
    slow: 'getMarketplaceAsync',
    trace: '"searchLocation":{"postalCode":"53711"}',
  },
  'the store of a local market': { action: fetchJ4StoreSelectorData(), slow: 'getStoreData', trace: 'Market Hall' },
  'a typed name': {
    action: (_, __, { autoCompleteService }) => autoCompleteService.getSuggestions('biscuits'),
    slow: 'getMarketplaceInfoAsync',
    trace: 'biscuits',
  },
  'an advertised product': {
    action: addAdvertisedProduct({ csin: 'C1', keyword: 'Oat drink' }, ''),
    slow: 'getMarketplaceInfoAsync',
    trace: 'Oat drink',
  },
  'an item that waits for its new name before it is moved': {
    action: async (dispatch, getState, { timers }) => {
      const item = firstItem(getState());
      void dispatch(onEditListItem(item, 'Oat milk', 0));
      await wait(timers, 100);
      await dispatch(moveToList(item, { listId: 'Ann-wishes', listName: '' }));
    },
    slow: 'updatelistitem',
    trace: 'Ann-wishes',
  },
  'an error after moving an item': {
    action: (dispatch, getState) => dispatch(moveToList(firstItem(getState()), { listId: 'Ann-wishes', listName: '' })),
    slow: 'movelistitems',
    trace: 'There was a problem',
    conditions: { rejection: text('No', 500) },
  },
  'an error after changing a category': {
    action: (dispatch, getState) => dispatch(changeItemCategory(firstItem(getState()), 3)),
    slow: 'updatelistmetadata',
    trace: 'There was a problem',
    conditions: { rejection: text('No', 500) },
  },
};

const host = {
  position: capitol,
  permissions: { location: true, notifications: true },
  modules: { J4_STORE_SELECTOR: { getStoreData: { name: 'Market Hall', store: { storeRegion: '1', brandId: '2' } } } },
};
const flags = {
  ...presets.tour.settings.flags,
  isInStoreEnabled: true,
  isFastPathFeatureSupported: true,
  isAddToListCTAEnabled: true,
  isAutoCompleteV2EnabledForAddItemAffordance: true,
  isCsrfProtectionEnabledSelector: true,
};

type HostFunctions = Readonly<Record<string, (...args: unknown[]) => Promise<unknown>>>;

/** Delays the next call of this host function, or the next request to this route, by four seconds. */
function slowDown({ hostModules, services, setConditions }: TestApp, name: string, conditions?: Case['conditions']) {
  const { viroModule, lorunService, timers } = services;
  const sdkConfig = services.modules.getSDKConfig();
  const modules = [...Object.values(hostModules), viroModule, lorunService, sdkConfig] as readonly HostFunctions[];
  const module = modules.find((candidate) => name in candidate);
  const call = module?.[name];
  if (!module || !call) return setConditions(name, { responseDelayMs: 4_000, ...conditions });
  vi.spyOn(module, name).mockImplementationOnce(async (...args) => {
    const result = await call(...args);
    await wait(timers, 4_000);
    return result;
  });
}

/** Returns everything that reaches the customer who signs in while the action waits. */
async function run({ action, slow, conditions, prepare }: Case, name: 'ann' | 'sam') {
  const app = await createTestApp({ items: ['Milk'], flags, host });
  await prepare?.(app);
  app.clearRequests();
  slowDown(app, slow, conditions);
  Promise.resolve(app.store.dispatch(action as AppThunk<unknown>)).catch(() => undefined);
  await app.time.pass(500);
  app.settings.user = { name, isSolvo: false };
  await app.do(onUserSignedIn());
  await app.time.pass(10_000);
  const { accessToken, directedId } = people[name];
  const isTheirs = (json: string) => json.includes(accessToken) || json.includes(directedId);
  const requests = app.requests.map((request) => JSON.stringify(request)).filter(isTheirs);
  const reached = [requests, app.state(), app.account, app.calls('APP_NAV'), app.shared, app.banners];
  return JSON.stringify(reached).replaceAll('\\', '');
}

test.each(Object.entries(cases))(
  "Ann's slow action doesn't reach Sam, who has signed in since: %s",
  async (_, given) => {
    expect(await run(given, 'ann')).toContain(given.trace);
    expect(await run(given, 'sam')).not.toContain(given.trace);
  },
);

test.each<[string, AppThunk<unknown>]>([
  ['request', onFetchCorvaneLists()],
  ['check of her sign-in', onRefreshAccessToken()],
])("keeps what Sam has added offline if Ann's id arrives late for a %s", async (_, action) => {
  const app = await createTestApp();
  slowDown(app, 'getDirectedIdAsync');
  const done = Promise.resolve(app.store.dispatch(action)).catch(() => undefined);
  await app.time.pass(500);
  app.settings.user = { name: 'sam', isSolvo: false };
  await app.do(onUserSignedIn());
  await app.connect(false);
  await app.do(onAddItemKeyword('Oat milk', ''));
  await app.time.pass(5_000);
  await done;
  await app.connect(true);
  await app.do(onFetchAllItems('Get_list_items'));
  expect([app.list().listInfo.customerId, app.rows()]).toEqual([people.sam.customerId, ['Oat milk']]);
});

/** What the host returns instead of an id while it can't name the customer. */
const UNNAMED = 'anonymous';

test.each([
  ['names her only in the meantime', UNNAMED, people.ann.directedId],
  ["can't name her for a moment", people.ann.directedId, UNNAMED],
])('adds what Ann has typed if the host %s', async (_, before, after) => {
  const app = await createTestApp({ flags: { isProfilePickerRetiredSelector: true }, isOpen: false });
  const getId = vi.spyOn(app.services.modules.getAuthService(), 'getDirectedIdAsync').mockResolvedValue(before);
  await app.do(isUserSignedIn());
  await app.do(onFetchAllItems('Get_list_items'));
  slowDown(app, 'getActorWithActiveAccount');
  const adding = app.store.dispatch(onAddItemKeyword('Oat milk', ''));
  getId.mockResolvedValue(after);
  await app.do(onUserSignedIn());
  await app.time.pass(5_000);
  expect(await adding).toBe(true);

  getId.mockResolvedValue(people.ann.directedId);
  await app.do(onUserSignedIn());
  await app.do(onFetchAllItems('Get_list_items'));
  expect(app.rows()).toEqual(['Oat milk']);
});

test('only these slices keep everything for the next customer: a new one must handle `FORGET_CUSTOMER`', () => {
  // A copy, so that a slice that returns to its initial state is another object.
  const former = structuredClone(reducers(undefined, { type: 'INIT' }));
  const next = reducers(former, forgetCustomer());
  const kept = Object.keys(former).filter((name) => Reflect.get(next, name) === Reflect.get(former, name));
  const emptiedBySdk = ['activityQueue', 'csrf', 'list'];
  const ofApp = ['appState', 'network', 'subscriptions', 'sync'];
  const ofDevice = ['auth', 'ftux', 'preference', 'shoppingMetadata', 'tooltipInfo'];
  expect(kept.sort()).toEqual([...emptiedBySdk, ...ofApp, ...ofDevice].sort());
});
