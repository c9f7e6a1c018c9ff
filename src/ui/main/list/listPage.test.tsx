/*
 * Drives the list page against simulated services and checks what the customer sees while the list
 * is unread, being read, filtered, empty or refreshed. Tests of reading the list create an app,
 * set its connection or the replies of a service, show the screen, and let time pass between the
 * checks. The helpers below query the screen anew on each call, so they reflect the latest render.
 * Progress and the claim that a list is empty are checked separately, because an unread list shows
 * neither while offline.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';
import { onInitNetworkListener } from '~/actions/connectivity/network';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onFetchListItemsV2 } from '~/actions/fetch/fetchListItems';
import { onStartPollingEvents } from '~/actions/fetch/poller';
import { onAddItemKeyword } from '~/actions/items/addItems';
import { onCompleteOrRestore } from '~/actions/items/changeItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { isUserSignedIn } from '~/actions/signIn/signIn';
import { FilterByDaysProvider } from '~/lists/providers';
import { DAY } from '~/platform/time';
import { currentListIdSelector } from '~/sdk/state/list';
import { ActionType } from '~/state/actionTypes';
import { text } from '../../../../dev/services/http';
import { addItem } from '../../../../dev/services/lists/items';
import { storeList } from '../../../../dev/services/lists/lists';
import { ann } from '../../../../dev/services/people';
import type { NetworkConditions } from '../../../../dev/simulation/services';
import { createTestItem, createTestListPage } from '../../../../dev/testing/listPage';
import { openPage } from '../../../../dev/testing/mainPage';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../../../dev/testing/testApp';
import { EmptyListIcon } from './EmptyListIcon';
import { ListItemsSectionList } from './ListItemsSectionList';
import { reloadList } from './reloadList';

const rows = () => screen.queryAllByRole('group').map((row) => row.getAttribute('aria-label'));
const isLoading = () => screen.queryByText('Loading Content...') !== null;
const isCalledEmpty = () => screen.queryByText('Your list is empty!') !== null;
const eventNames = (app: TestApp) => app.sent('logevents').map((body) => (body as { eventName: string }).eventName);

test.each<[string, Partial<NetworkConditions>, boolean]>([
  ['until it succeeds', {}, false],
  ['also after a failure, until the poller succeeds', { rejection: text('DependencyFailure', 500) }, true],
  ['until the connection is lost', { isRequestLost: true }, false],
])('the first read of the list shows progress %s', async (_, conditions, isStillLoading) => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  await app.do(isUserSignedIn());
  await app.do(onInitNetworkListener());
  const { pass } = showScreen(app);
  // A reply takes 2 seconds. The checks come 1, 6 and 21 seconds after the start: while the read
  // is in flight, after it has succeeded or failed, and after the poller has had time to read
  // again.
  app.setConditions('getlistitems', { requestDelayMs: 2_000, ...conditions }, 2);
  app.store.dispatch(onStartPollingEvents());
  app.store.dispatch(onFetchAllItems('Get_list_items')).catch(() => undefined);
  await pass(1_000);
  expect(isLoading()).toBe(true);
  await pass(5_000);
  expect(isLoading()).toBe(isStillLoading);
  await pass(15_000);
  expect([isLoading(), rows()]).toEqual([false, ['Milk']]);
});

test.each<[string, (app: TestApp) => void]>([
  ['offline', (app) => void app.connect(false)],
  ['after a failed first read', (app) => app.setConditions('items/fetch', { rejection: text('No', 500) })],
])('on a new phone, %s, shows added items, calls no list empty and reads the list later', async (_, prepare) => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'], flags: { isListSdkV2Enabled: true } });
  await app.do(isUserSignedIn());
  await app.do(onInitNetworkListener());
  prepare(app);
  await app.do(onFetchListItemsV2('Get_list_items'));
  showScreen(app);
  expect(isCalledEmpty()).toBe(false);
  await act(() => app.do(onAddItemKeyword('Eggs', currentListIdSelector(app.state()))));
  expect(rows()).toEqual(['Eggs']);
  // Completing the only known item leaves no open ones. The list still mustn't be called empty,
  // because it was never read and Milk is waiting at the service.
  await act(() => app.do(onCompleteOrRestore(app.item('Eggs'), 0)));
  expect(isCalledEmpty()).toBe(false);

  await act(() => app.do(onFetchListItemsV2('Get_list_items')));
  // The offline case can read only from here on. Eggs is completed by now, so its row is hidden in
  // the folded section and only Milk shows.
  await act(() => app.connect(true));
  expect([isLoading(), rows()]).toEqual([false, ['Milk']]);
});

/** Shows Ann's app, which knows only the name of her second list. It has Cups. */
async function showPageWithUnreadList() {
  const app = await createTestApp({ flags: { isListSdkV2Enabled: true } });
  const at = { world: app.world, now: app.time.now, newId: () => 'picnic-id' };
  // Puts the list into the simulated service and not into the app, which learns of it from the
  // fetch below.
  const picnic = storeList(at, { listId: 'picnic', listName: 'Picnic', customerId: ann.customerId, isDefault: false });
  addItem(at, picnic, { name: 'Cups', itemType: 'KEYWORD' });
  await app.do(onFetchListItemsV2('Get_list_items'));
  const { pass, leave } = showScreen(app);
  const open = async (name: RegExp) => {
    // The heading opens a dialog, and the button is looked up inside it so that buttons of the
    // page can't match. The async act lets work started by the click settle.
    fireEvent.click(screen.getByRole('button', { name: /Heading\. Button\./ }));
    await act(async () => fireEvent.click(within(screen.getByRole('dialog')).getByRole('button', { name })));
  };
  return { app, pass, leave, open };
}

test('a list that was never read shows progress until all its items are there, and no count', async () => {
  const { app, pass, open } = await showPageWithUnreadList();
  app.setConditions('picnic/items/fetch', { requestDelayMs: 2_000 });
  await open(/^List group\. 2 of 2\. Picnic\.$/);
  await pass(500);
  expect([isLoading(), isCalledEmpty()]).toEqual([true, false]);

  // The new item drops the read in flight.
  fireEvent.click(screen.getByRole('button', { name: /^Add Item/ }));
  const field = screen.getByRole('textbox', { name: 'Add Item' });
  fireEvent.change(field, { target: { value: 'Plates' } });
  fireEvent.keyDown(field, { key: 'Enter' });
  await pass(100);
  expect([isLoading(), rows()]).toEqual([true, ['Plates']]);
  // Now 1,600 ms have passed since the switch, less than the 2,000 ms delay of the first read, so
  // Cups must come from a newer one. Sorting leaves the order of the rows out of the check.
  await pass(1_000);
  expect([isLoading(), rows().toSorted()]).toEqual([false, ['Cups', 'Plates']]);
});

test('offline after a restart, only a list that was read is called empty; online, the other one is read', async () => {
  const { app: before, leave } = await showPageWithUnreadList();
  await act(() => before.connect(false));
  leave();
  const app = await createTestApp({ flags: { isListSdkV2Enabled: true }, storage: before.storage, isOpen: false });
  // The restarted app gets a new simulated world. Without this copy, its service wouldn't know
  // Picnic when the app reconnects. What the app itself remembers comes from the storage.
  Object.assign(app.world.lists, before.world.lists);
  await app.do(onInitNetworkListener());
  await app.connect(false);
  showScreen(app);
  expect([isLoading(), isCalledEmpty()]).toEqual([false, true]);
  await act(() => app.do(onSwitchList('picnic')));
  expect([isLoading(), isCalledEmpty()]).toEqual([false, false]);
  await act(() => app.connect(true));
  expect([isLoading(), rows()]).toEqual([false, ['Cups']]);
});

test.each<[string, (app: TestApp) => Promise<unknown>, string[]]>([
  ['completed', (app) => app.do(onCompleteOrRestore(app.item('Milk'), 0)), ['Eggs']],
  ['added', (app) => app.do(onAddItemKeyword('Tea', currentListIdSelector(app.state()))), ['Tea', 'Milk', 'Eggs']],
])('after a week offline, an item that was %s is sent, and the lists are read at once', async (_, change, expected) => {
  const items = ['Milk', 'Eggs'];
  const before = await createTestApp({ items });
  await before.connect(false);
  await change(before);
  // The new app is given Milk and Eggs as open items again, so without the change kept in the
  // storage of the first app, the rows would be Milk and Eggs.
  const app = await createTestApp({ items, storage: before.storage, isOpen: false });
  await app.time.pass(8 * DAY);
  await app.connect(false);
  openPage(app);
  await app.time.pass(10_000);
  const { pass } = showScreen(app);
  const isEmptyClaimed = [isCalledEmpty()];
  // Not awaited, so that the loop can look at the screen while the change is sent and the lists
  // are read. Eleven samples, 100 ms apart, can also catch a brief claim that the list is empty.
  void app.connect(true);
  for (let steps = 0; steps < 10; steps++) {
    await pass(100);
    isEmptyClaimed.push(isCalledEmpty());
  }
  expect(isEmptyClaimed).not.toContain(true);
  expect(rows()).toEqual(expected);
});

test('each category has a bar, and completed items show once the customer expands their section', async () => {
  const app = await createTestApp({ items: ['Kale', 'Twine', 'Milk', '(Rice)'] });
  const { pass } = showScreen(app);
  const bars = screen.getAllByRole('heading').map(({ textContent }) => textContent);
  // The first heading isn't a section bar. The sections have their own order, not that of the
  // items above, where Kale comes first.
  expect(bars.slice(1)).toEqual(['DAIRY', 'PRODUCE', 'OTHER']);
  expect(rows()).toEqual(['Milk', 'Kale', 'Twine']);

  // Looked up anew for each use, because a tap changes the bar. The pattern stops before the hint
  // to expand, so it finds the bar both folded and open.
  const bar = () => screen.getByRole('button', { name: /^COMPLETED \(1\) - / });
  expect(bar().getAttribute('aria-label')).toBe('COMPLETED (1) - Button - Double tap to expand');
  fireEvent.click(bar());
  expect(rows()).toEqual(['Milk', 'Kale', 'Twine', 'Rice']);
  fireEvent.click(bar());
  expect(rows()).toHaveLength(3);
  await pass(1_000);
  const recorded = eventNames(app).filter((name) => name.startsWith('Completed_section'));
  expect(recorded).toEqual(['Completed_section_expanded', 'Completed_section_collapsed']);
});

test('items that no longer match the day filter disappear within a minute', () => {
  // At day 100, Milk was changed one day less 30 seconds ago and still matches the last day. A
  // minute later it is one day and 30 seconds old and must go, though no action was dispatched.
  // Eggs is then only a minute old.
  vi.useFakeTimers({ now: 100 * DAY });
  const page = createTestListPage({
    items: [
      createTestItem('Milk', { updatedDateTime: 99 * DAY + 30_000 }),
      createTestItem('Eggs', { updatedDateTime: 100 * DAY }),
    ],
  });
  const payload = {
    provider: FilterByDaysProvider,
    profileId: 'default',
    additionalPayload: 'FILTER_OPTION_LAST_DAY',
  };
  page.dispatch({ type: ActionType.ORGANIZATION_FEATURE_CHANGE, payload });
  render(
    <Provider store={page.store}>
      <ListItemsSectionList />
    </Provider>,
  );
  expect(rows()).toEqual(['Eggs', 'Milk']);
  act(() => void vi.advanceTimersByTime(60_000));
  expect(rows()).toEqual(['Eggs']);
});

test.each([
  ['the default list', {}, {}, ['Your list is empty!', /^Don't know what to add\?/]],
  ['another list', { defaultList: false }, {}, ['Your list is empty!', 'Click here to add items!']],
  [
    'the default list, on the tour',
    {},
    { isFTUXV2ShowingTooltipOnAddItemButton: true },
    ['Add your first item!', /^Need a little help\?/],
  ],
])('an empty list shows a hint: %s', (_, listInfo, features, texts) => {
  // A completed item doesn't count: the hint shows when no item is open.
  const page = createTestListPage({ items: [createTestItem('Rice', { completed: true })], listInfo, features });
  render(
    <Provider store={page.store}>
      <EmptyListIcon />
    </Provider>,
  );
  for (const text of texts) expect(screen.getByText(text)).toBeTruthy();
  // A store that was reset knows nothing of the list, so no hint may remain.
  act(() => void page.dispatch({ type: ActionType.RESET_STORE }));
  expect(screen.queryByText(texts[0] ?? '')).toBeNull();
});

test.each([{}, { isListSdkV2Enabled: true }])('pull to refresh shows what others have added (%o)', async (flags) => {
  const app = await createTestApp({ flags, items: Array.from({ length: 120 }, (_, index) => `Thing ${index}`) });
  const [list] = Object.values(app.world.lists).filter(({ listId }) => listId === app.list().listInfo.listId);
  // Added at the service without telling the app, so the 120 rows become 121 only if the reload
  // reads the list again.
  if (list) addItem({ now: app.time.now, newId: () => 'from-sam' }, list, { name: 'Lemons', itemType: 'KEYWORD' });
  // The thunk returns before its fetch ends, so the checks rely on app.do to wait for the work it
  // started.
  await app.do(reloadList());
  expect(app.rows()).toHaveLength(121);
  expect(app.rows()).toContain('Lemons');
});
