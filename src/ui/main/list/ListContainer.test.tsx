/*
 * Tests the list page: the add-item view on arrival, the load time metric, the sort preference and
 * the folding header. The first three run against a test app, and check its state, its sent events
 * or the screen. The last needs no rendering: it feeds layout and scroll events to the header
 * logic and collects the decisions passed to its callback.
 */
import { act, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { onSwitchList } from '~/actions/lists/switchList';
import { SortByAtoZProvider, SortByInStoreProvider } from '~/lists/providers';
import { fetchAllListItemsByListIdV2Complete } from '~/sdk/state/listActions';
import { currentSortPreferenceSelector } from '~/selectors/preferences';
import { ActionType } from '~/state/actionTypes';
import { ingressIntent, ingressIntentSelector } from '~/state/uiState';
import { AppProvider } from '~/ui/kit/AppProvider';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../../../dev/testing/testApp';
import { createAccordionHeader } from './accordionHeader';
import { ListContainer } from './ListContainer';

/**
 * The app counts as mounted 700 ms before the current time, which gives the delay of 700 that the
 * load time test expects.
 */
const page = (app: TestApp) => (
  <AppProvider services={app.services}>
    <ListContainer appMountTime={app.time.now - 700} loadPageEventName="List_page_first_render" isActive />
  </AppProvider>
);

test('opens the add-item view once the default list shows, if the customer came to add an item', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  const { listInfo, ...list } = app.list();
  // A copy of the default list under another id. While it shows, the request to add an item has to
  // wait.
  const picnic = { ...list, listInfo: { ...listInfo, listId: 'picnic', defaultList: false } };
  app.store.dispatch(fetchAllListItemsByListIdV2Complete(true, picnic));
  app.store.dispatch(ingressIntent('SHOW_ADD_ITEM_VIEW'));
  showScreen(app);
  expect(screen.queryByRole('dialog')).toBeNull();
  await act(() => app.do(onSwitchList(listInfo.listId)));
  expect(screen.getByRole('dialog')).toBeTruthy();
  // The intent is used up, so that it can't open the view a second time.
  expect(ingressIntentSelector(app.state())).toBeUndefined();
});

test('records the load time once, and not after a sign-in prompt', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  const { rerender, unmount } = render(page(app));
  // Neither a second render nor a new mount after the sign-in prompt may add to the one event
  // expected below.
  rerender(page(app));
  unmount();
  app.store.dispatch({ type: ActionType.USER_PROMPT_SIGN_IN });
  render(page(app));
  await act(() => app.time.pass(1_000));
  const recorded = app.sent('logevents').filter((body) => Object(body).eventName === 'List_page_first_render');
  expect(recorded).toMatchObject([{ delay: 700, listType: 'SHOPPING_LIST' }]);
});

test('the list tab replaces the sorting by aisle with the order that the customer chose', async () => {
  const app = await createTestApp({ items: ['Milk'], flags: { isInStoreSortingEnabled: true } });
  const choose = (provider: object, additionalPayload: object) =>
    app.store.dispatch({
      type: ActionType.ORGANIZATION_FEATURE_CHANGE,
      payload: { provider, profileId: 'default', additionalPayload },
    });
  // The order matters: the customer's choice is stored first and then covered by the sorting by
  // aisle. Rendering the page has to bring the earlier choice back.
  choose(SortByAtoZProvider, { sortingCustomerOverride: 'A_TO_Z' });
  choose(SortByInStoreProvider, {});
  expect(currentSortPreferenceSelector(app.state())).toBe('IN_STORE');
  render(page(app));
  expect(currentSortPreferenceSelector(app.state())).toBe('A_TO_Z');
});

test('folds the rows above the list on scrolling down, and unfolds them on scrolling up or if nothing scrolls', () => {
  const setVisible = vi.fn();
  const header = createAccordionHeader(setVisible);
  // The foldable rows are 50 high and the page 600. The limits below follow from these two
  // numbers.
  header.onSubHeaderHeightChange(true, 50);
  header.onListPageLayout({ nativeEvent: { layout: { x: 0, y: 0, width: 390, height: 600 } } });
  const scrollTo = (y: number, height = 2_000) =>
    header.onListPageScrollEnd({
      nativeEvent: {
        contentOffset: { x: 0, y },
        contentSize: { width: 390, height },
        layoutMeasurement: { width: 390, height: 600 },
      },
    });
  // Empties the recorded calls, so that each check sees only the decisions since the one before.
  const decisions = () => setVisible.mock.calls.splice(0).map(([isVisible]) => isVisible);

  // Scrolling by exactly the height of the foldable rows decides nothing; 51 is the first offset
  // that folds them.
  scrollTo(50);
  expect(decisions()).toEqual([]);
  scrollTo(51);
  expect(decisions()).toEqual([false]);
  // Scrolling up isn't enough by itself: at 1 nothing happens, and the rows unfold at 0.
  scrollTo(1);
  expect(decisions()).toEqual([]);
  scrollTo(0);
  expect(decisions()).toEqual([true]);
  // 1,400 is the last offset: 2,000 of content less the 600 that are visible.
  scrollTo(300);
  scrollTo(1_400); // the end
  scrollTo(-20); // pulled down
  expect(decisions()).toEqual([false, false, false]);
  // The page and the foldable rows make 650 together. Content of 651 still has something to
  // scroll, so nothing is decided; at 650 nothing scrolls, and the rows must unfold, as no
  // scrolling could bring them back.
  header.onListPageSizeChange(390, 651);
  expect(decisions()).toEqual([]);
  header.onListPageSizeChange(390, 650);
  expect(decisions()).toEqual([true]);
});
