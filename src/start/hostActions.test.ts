/*
 * Runs the host versions of the actions against a test app and checks what comes out: the state,
 * the logged events, or the lists in the test world. Thunks go through `app.do`, plain actions
 * through the store's `dispatch`, and some functions are called directly for their result. Time
 * moves only when a test passes it, so durations and timestamps can be compared exactly.
 */
import { expect, test } from 'vitest';
import { updateShareableMetadata, upsertShareable } from '~/actions/sharing/links';
import type { ShareableMetadata } from '~/sdk/model/metadata';
import { IngressType, type IStore } from '~/sdk/model/stores';
import { currentListIdSelector } from '~/sdk/state/list';
import { updateShareStatusComplete } from '~/sdk/state/listActions';
import { currentListShareableResourceSelector } from '~/selectors/listMetadata';
import { storeList } from '../../dev/services/lists/lists';
import { ann } from '../../dev/services/people';
import { ANNS_LIST } from '../../dev/services/testClients';
import { createTestApp, type TestApp } from '../../dev/testing/testApp';
import { createHostActions } from './hostActions';

/**
 * Gives the first logged body with this name, or undefined, which lets a test check that an event
 * was not sent. `Object(body)` turns a null or missing body into an empty object, so reading
 * `eventName` from it cannot throw.
 */
const eventOf = (app: TestApp, eventName: string) =>
  app.sent('logevents').find((body) => Object(body).eventName === eventName);

test.each([false, true])('an item that a host adds offline survives a restart (v2: %s)', async (isListSdkV2Enabled) => {
  const flags = { isListSdkV2Enabled };
  const killed = await createTestApp({ flags, items: ['Milk'] });
  // Must come before the add: with the connection off, 'Eggs' can reach the second app only
  // through the storage.
  await killed.connect(false);
  const { addItemFromSource } = createHostActions(killed.services);
  await killed.do(addItemFromSource('Eggs', ANNS_LIST, 'Dairy', 0, 'Add_item_page', { clickEventType: 'SavingsTab' }));

  // The second app takes over the storage of the first but starts with 'Milk' alone, so finding
  // 'Eggs' in its world shows that the stored add was sent.
  const app = await createTestApp({ flags, storage: killed.storage, items: ['Milk'] });
  await app.time.pass(60_000);
  expect(Object.values(app.world.lists[ANNS_LIST]?.items ?? {}).map(({ name }) => name)).toEqual(['Milk', 'Eggs']);
});

test('fetches a list as the current one', async () => {
  const app = await createTestApp({ flags: { isListSdkV2Enabled: true }, items: ['Milk'] });
  // The fixed `newId` makes 'party' the id of the stored list, which the fetch and the last check
  // then use.
  const at = { world: app.world, now: app.time.now, newId: () => 'party' };
  storeList(at, { customerId: ann.customerId, listName: 'Party', isDefault: false });
  await app.do(createHostActions(app.services).onFetchItemsByListIdV2('Get_list_items', 'party', true));
  expect(currentListIdSelector(app.state())).toBe('party');
});

test('adds the items of a link, and records those that it cannot add', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  const { handleAddToList, handleRecipeScanLink } = createHostActions(app.services);
  // Values and types pair up by position: 'Eggs' is an 'itemName' and 'B1' a 'csin'. The second
  // pair is the one behind the failure event, and 'B1' is missing from the rows at the end.
  expect(await app.do(handleAddToList(['Eggs', 'B1'], ['itemName', 'csin'], 'message'))).toEqual({
    shouldFetchListItems: true,
  });
  expect(eventOf(app, 'Add_item_failure')).toBeDefined();
  await app.do(handleRecipeScanLink('Flour', 'itemName', 'Scan_recipe', 'place', false));
  expect(app.rows().sort()).toEqual(['Eggs', 'Flour', 'Milk']);
});

test("takes the app offline when the host's own listener reports it", async () => {
  const app = await createTestApp();
  const actions = createHostActions(app.services);
  const onChange = actions.handleNetworkChangeWithSDK(app.store.dispatch, app.state);
  await onChange(false);
  expect(app.state().network.isOnline).toBe(false);
  // No time passes between the change and this line, so the time in the offline state is exactly
  // 5,000.
  await app.time.pass(5_000);
  expect(actions.calculateTimeInNetworkState(app.state())).toBe(5_000);
});

test("an automatic choice of a store keeps the customer's own in the history", async () => {
  const app = await createTestApp();
  const { setStoreForInStoreViewSuccess, updateStoreSubscription } = createHostActions(app.services);
  const store = (id: string) => ({ id }) as IStore;
  app.store.dispatch(setStoreForInStoreViewSuccess(store('chosen')));
  app.store.dispatch(setStoreForInStoreViewSuccess(store('near'), IngressType.Geolocation));
  // The first dispatch gave no ingress type, so this also checks that 'Manual' is the default. An
  // array must match in length and order, so the later choice may neither replace nor precede the
  // first.
  expect(app.state().store.ingresses).toMatchObject([
    { type: 'Manual', dateTime: app.time.now, store: { id: 'chosen' } },
    { type: 'Geolocation', store: { id: 'near' } },
  ]);
  // `updateStoreSubscription` finds the known stores through the state getter, so a copy of the
  // state with 'chosen' in its list is enough, and the app's store stays as it was.
  const state = { ...app.state(), store: { ...app.state().store, storeList: [store('chosen')] } };
  expect(updateStoreSubscription(store('chosen'), true, () => state)).toMatchObject({ subscribedStoreCount: 1 });
});

test.each([
  ['updateShareableMetadata', updateShareableMetadata],
  ['upsertShareable', upsertShareable],
])("%s puts the service's version of the link on the list, and records the outcome", async (_, write) => {
  const app = await createTestApp();
  // A function, because the link must be read again after the write: 'NEW' before, 'SHARED' after.
  const linkOf = () => currentListShareableResourceSelector(app.state()).get('LIST_READ') as ShareableMetadata;
  const event = () => app.services.metrics.startLogQuarn('Live_share_update_status');
  expect(linkOf().shareableInfoList).toMatchObject([{ shareStatus: 'NEW' }]);
  await app.do(write(linkOf(), 'SHARE_ACTION', event(), updateShareStatusComplete));
  expect(linkOf().shareableInfoList).toMatchObject([{ shareStatus: 'SHARED' }]);
  expect(eventOf(app, 'Live_share_update_status_success')).toBeDefined();
});

test('ends the tour at the times that the host reports', async () => {
  const app = await createTestApp({ isOpen: false });
  const { onDismissFtux, onFinishedFtux } = createHostActions(app.services);
  // The last argument turns recording off: the state still gets both times, but no 'Finish_ftux'
  // event goes out.
  await app.do(onFinishedFtux('Tap', 'page', 1_000, 4_000, false));
  expect(app.state().ftux).toEqual({ isFinishedFtux: true, startTime: 1_000, endTime: 4_000 });
  expect(eventOf(app, 'Finish_ftux')).toBeUndefined();
  await app.do(onDismissFtux('Tap', 'page', 1_000, 4_000));
  // The delay is the end less the start: 4,000 - 1,000 = 3,000.
  expect(eventOf(app, 'Dismiss_ftux')).toMatchObject({ delay: 3_000 });
});

test('starts the session of this process', async () => {
  const app = await createTestApp({ isOpen: false });
  app.store.dispatch(createHostActions(app.services).startAppSession());
  const { sessionId } = app.services.appSession;
  expect(app.state().appState).toMatchObject({ sessionId, sessionStartTime: app.time.now });
});
