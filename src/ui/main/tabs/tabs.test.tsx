import { act, cleanup, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { fetchAllListItemsByListIdV2Complete, setCurrentListId } from '~/sdk/state/listActions';
import { appLoad } from '~/state/appState';
import { loadNativeTrivexsComplete } from '~/state/remoteConfig';
import { updateLastUsedShoppingTab } from '~/state/shopping/shoppingTabs';
import { BRIZO_BRAND_ID } from '~/state/stores/eligibility';
import { addTab, SHOPPING_TAB } from '~/state/tabs';
import { onResetUIState } from '~/state/uiState';
import { createTestItem, createTestList } from '../../../../dev/testing/listPage';
import { showPageWithTabs } from '../../../../dev/testing/shoppingTabs';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../../../dev/testing/testApp';
import { MainPageContent } from '../MainPageContent';

const tabTypes = (app: Awaited<ReturnType<typeof createTestApp>>) =>
  app.state().uiState.tabViewState.tabs.map(({ type }) => type);

test('a remounted page keeps its one list tab, and a reset of the tabs restores it', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  showScreen(app).leave();
  showScreen(app);
  expect(tabTypes(app)).toEqual(['LIST_TAB']);
  act(() => void app.store.dispatch(onResetUIState()));
  expect(tabTypes(app)).toEqual(['LIST_TAB']);
  screen.getByText('Milk', { exact: true });
});

test('each mounted page records its own load event', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  const page = (isLoadApp: boolean) => <MainPageContent isLoadApp={isLoadApp} appMountTime={app.time.now - 700} />;
  showScreen(app, page(true)).leave();
  await app.time.pass(60_000);
  await showScreen(app, page(false)).pass(1_000);
  const recorded = app.sent('logevents').filter((body) => /^List_page/.test(Object(body).eventName));
  expect(recorded).toMatchObject([
    { eventName: 'List_page_first_render', delay: 700 },
    { eventName: 'List_page_background_refresh', delay: 700 },
  ]);
});

const fromVoiceApp = (app: TestApp) => {
  const ingress = { url: '', query: new Map([['ref', 'M_0323_zav']]) };
  app.store.dispatch(appLoad(() => {}, 'active', ingress));
  app.store.dispatch(updateLastUsedShoppingTab(BRIZO_BRAND_ID));
};

test('customers from the voice app see the last used shopping tab, or the list if there are no tabs', async () => {
  await showPageWithTabs('tabsInStore', ['Milk'], fromVoiceApp);
  screen.getByRole('button', { name: 'Shop Brizo. Tab. 3 of 3 Selected.' });
  cleanup();
  await showPageWithTabs('tabsInStore', ['Milk'], (app) => {
    fromVoiceApp(app);
    app.setConditions('get-address-selections', { rejection: { status: 500, headers: {} } }, 9);
  });
  screen.getByRole('button', { name: 'Manage Your List. Tab. 1 of 1 Selected.' });
  screen.getAllByRole('checkbox');
});

test('customers from the voice app keep the list if the search for stores takes longer than five seconds', async () => {
  const app = await showPageWithTabs('tabsInStore', ['Milk'], (app) => {
    fromVoiceApp(app);
    app.setConditions('getallplaces', { responseDelayMs: 7_000 });
  });
  expect(screen.queryByRole('button', { name: /Tab/ })).toBeNull();
  await app.pass(3_000);
  screen.getByRole('button', { name: 'Manage Your List. Tab. 1 of 1 Selected.' });
  await app.pass(3_000);
  screen.getByRole('button', { name: 'Manage Your List. Tab. 1 of 3 Selected.' });
  // The next time, the tab is there.
  cleanup();
  showScreen(app);
  screen.getByRole('button', { name: 'Shop Brizo. Tab. 3 of 3 Selected.' });
});

test('customers who open the list themselves after such a start find it when they come back', async () => {
  const app = await showPageWithTabs('tabsInStore', ['Milk'], (app) => {
    fromVoiceApp(app);
    app.setConditions('getallplaces', { responseDelayMs: 7_000 });
  });
  await app.pass(6_000);
  await app.press(/^Shop Brizo/);
  await app.press(/^Manage Your List/);
  cleanup();
  showScreen(app);
  screen.getByRole('button', { name: 'Manage Your List. Tab. 1 of 3 Selected.' });
});

test('customers who leave while their shopping tab is being built see it when they come back', async () => {
  const app = await showPageWithTabs('tabsInStore', ['Milk'], (app) => {
    fromVoiceApp(app);
    app.setConditions('getallplaces', { responseDelayMs: 7_000 });
  });
  cleanup();
  await app.time.pass(7_000);
  showScreen(app);
  screen.getByRole('button', { name: 'Shop Brizo. Tab. 3 of 3 Selected.' });
});

test('a list in several tabs is edited in the open one; the others update when they open', async () => {
  const app = await showPageWithTabs('tabsInStore', ['Milk', 'Tea']);
  const edit = async (name: string, text: string) => {
    const fields = () => document.querySelectorAll('textarea, input');
    const before = fields().length;
    fireEvent.click(within(screen.getByRole('group', { name })).getByText(name));
    const field = await screen.findByDisplayValue(name);
    await waitFor(() => expect(document.activeElement).toBe(field));
    expect(fields()).toHaveLength(before + 1);
    fireEvent.change(field, { target: { value: text } });
    return field;
  };
  await app.press(/^Shop Greyvale/);
  fireEvent.blur(await edit('Milk', 'Oat milk'));
  await app.press(/^Manage Your List/);
  await waitFor(() => expect(app.rows()).toContain('Oat milk'));

  await edit('Tea', 'Green tea');
  fireEvent.keyDown(screen.getByDisplayValue('Green tea'), { key: 'Enter' });
  await app.pass(1_000);
  expect(app.rows()).toContain('Green tea');
  expect(screen.getAllByText(/^(Green t|T)ea$/).map(({ textContent }) => textContent)).toEqual(['Green tea', 'Tea']);
  await app.press(/^Shop Greyvale/);
  expect(screen.getAllByText('Green tea')).toHaveLength(2);
});

test('the minute refresh works while a closed tab keeps an older state of the list', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const app = await showPageWithTabs('tabsInStore', ['Milk', 'Tea']);
  await app.press(/^Shop Greyvale/);
  fireEvent.click(within(screen.getByRole('group', { name: 'Milk' })).getByRole('checkbox'));
  await app.pass(1_000);
  act(() => void vi.advanceTimersByTime(60_000));
  screen.getByRole('group', { name: 'Tea' });
});

test('the tab header shows only in its experiment', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  const header = { heading: 'Shop', subHeading: 'Greyvale' };
  showScreen(app);
  act(() => void app.store.dispatch(addTab({ type: SHOPPING_TAB, header, initialProps: { tabId: 'brand' } })));
  expect(screen.queryByText('Greyvale')).toBeNull();
  act(() => void app.store.dispatch(loadNativeTrivexsComplete(new Map([['FENNOR_BAZRO_SHOPPING_TABS_395163', 'T1']]))));
  screen.getByRole('button', { name: 'Manage Your List. Tab. 1 of 2 Selected.' });
  fireEvent.click(screen.getByRole('button', { name: /^Shop Greyvale\. Tab\. 2 of 2 Unselected\./ }));
  screen.getByRole('button', { name: 'Shop Greyvale. Tab. 2 of 2 Selected.' });
  expect(screen.queryByRole('checkbox')).toBeNull();
});

test("another customer's shared list hides the shopping tabs until the customer's own list is back", async () => {
  const app = await showPageWithTabs('tabsInStore', ['Milk']);
  await app.press(/^Shop Greyvale/);
  const ownListId = app.state().list.currentListId;
  const sharedList = createTestList({
    items: [createTestItem('Cake', { listId: 'party', mergedListId: 'party' })],
    listInfo: { listId: 'party', defaultList: false, shareType: 'SHARED_LIST' },
  });
  act(() => void app.store.dispatch(fetchAllListItemsByListIdV2Complete(true, sharedList)));
  expect(screen.queryByRole('button', { name: /^Shop/ })).toBeNull();
  screen.getByRole('group', { name: 'Cake' });
  act(() => void app.store.dispatch(setCurrentListId(ownListId)));
  screen.getByRole('button', { name: 'Shop Greyvale. Tab. 2 of 3 Selected.' });
});
