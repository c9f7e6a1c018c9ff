import { act, fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { appLoad } from '~/state/appState';
import { loadNativeTrivexsComplete } from '~/state/remoteConfig';
import { updateLastUsedShoppingTab } from '~/state/shopping/shoppingTabs';
import { addTab, SHOPPING_TAB } from '~/state/tabs';
import { onResetUIState } from '~/state/uiState';
import { anApp } from '../../../../dev/simulation/anApp';
import { showScreen } from '../../../../dev/simulation/onScreen';

const tabTypes = (app: Awaited<ReturnType<typeof anApp>>) =>
  app.state().uiState.tabViewState.tabs.map(({ type }) => type);

test('a page made anew keeps the one list tab, and one whose tabs got lost has it back', async () => {
  const app = await anApp({ items: ['Milk'] });
  showScreen(app).leave();
  showScreen(app);
  expect(tabTypes(app)).toEqual(['LIST_TAB']);
  act(() => void app.store.dispatch(onResetUIState()));
  expect(tabTypes(app)).toEqual(['LIST_TAB']);
  screen.getByText('Milk', { exact: true });
});

test('whoever comes for the shopping tab used last does not wait for one that nobody builds', async () => {
  const app = await anApp({ items: ['Milk'], flags: { isTabFrameworkWithShoppingTabEnabledSelector: true } });
  const ingress = { url: '', query: new Map([['ref', 'M_0323_zav']]) };
  app.store.dispatch(appLoad(() => {}, 'active', ingress));
  app.store.dispatch(updateLastUsedShoppingTab('brand'));
  showScreen(app);
  expect(screen.queryByRole('progressbar')).toBeNull();
  screen.getByRole('checkbox');
});

test('in one experiment the tabs have a header to choose from', async () => {
  const app = await anApp({ items: ['Milk'] });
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
