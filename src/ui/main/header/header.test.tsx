/*
 * Tests the list title, the list switcher and the fetching of profiles. The first and last tests
 * show the whole screen for a test app and check what is on it or in its state. The middle one
 * calls `listSwitcherRows` directly with hand-made lists, which makes order and times easy to
 * control.
 */
import { act, fireEvent, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import type { AllLists, IFullList } from '~/sdk/model/lists';
import { storeList } from '../../../../dev/services/lists/lists';
import { ann } from '../../../../dev/services/people';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp } from '../../../../dev/testing/testApp';
import { listSwitcherRows } from './listSwitcherRows';

test('the title is a heading, and opens the list switcher if there are two lists', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  showScreen(app);
  screen.getByRole('heading', { name: 'Shopping List. Heading.' });

  // The second list is stored on the service's side. The app learns of it through the fetch below,
  // and only then does the heading become a button.
  const at = { world: app.world, now: app.time.now, newId: () => 'picnic-id' };
  storeList(at, { listId: 'picnic', listName: 'Picnic', customerId: ann.customerId, isDefault: false });
  await act(() => app.do(onFetchAllItems('Get_list_items')));
  fireEvent.click(screen.getByRole('button', { name: /^Shopping List\. Heading\. Button\./ }));
  const sheet = within(screen.getByRole('dialog'));
  sheet.getByRole('button', { name: /^List group\. 1 of 2\. Shopping List\. 1 item, Last updated .+\. Selected$/ });
  await act(async () =>
    fireEvent.click(sheet.getByRole('button', { name: /^List group\. 2 of 2\. Picnic\. 0 items/ })),
  );

  // The title names the new list, the sheet has closed, and the first list's item is gone because
  // the new list has no items.
  screen.getByRole('button', { name: /^Picnic\./ });
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(screen.queryByText('Milk', { exact: true })).toBeNull();
});

test('the switcher shows the default list first, and position, open items and last change of each list', () => {
  // Holds just the fields that the function reads, hence the cast.
  const createTestList = (listId: string, list: Partial<IFullList>, defaultList = false) =>
    ({ listInfo: { listId, defaultList }, listItems: [], listMetadata: [], ...list }) as unknown as IFullList;
  const item = (updatedDateTime: number, completed = false) => ({ updatedDateTime, completed });
  // The first list has two open items, but its latest change is 50, from the completed one.
  // Without items, the creation time counts (20), and without that, 0.
  const lists = [
    createTestList('picnic', { listItems: [item(30), item(50, true), item(40)] } as unknown as IFullList),
    createTestList('new', { listMetadata: [{ createTime: 20 }] } as unknown as IFullList),
    createTestList('own', { listItems: [item(10, true)] } as unknown as IFullList, true),
    createTestList('bare', {}),
  ];
  // The map's insertion order stands for the service's order, so the default list keeps position 3
  // although it is expected first.
  const allLists: AllLists = new Map(lists.map((list) => [list.listInfo.listId, list]));
  expect(listSwitcherRows(allLists)).toMatchObject([
    { listInfo: { listId: 'own' }, position: 3, openItemCount: 0, updatedAt: 10 },
    { listInfo: { listId: 'picnic' }, position: 1, openItemCount: 2, updatedAt: 50 },
    { listInfo: { listId: 'new' }, position: 2, openItemCount: 0, updatedAt: 20 },
    { listInfo: { listId: 'bare' }, position: 4, openItemCount: 0, updatedAt: 0 },
  ]);
});

test('a household that failed to load is fetched again when the page next opens', async () => {
  const flags = { isTabFrameworkWithShoppingTabEnabledSelector: true, isProfilePickerRetiredSelector: true };
  const app = await createTestApp({ flags });
  app.account.actor = '';
  app.setConditions('ravik/profiles', { isRequestLost: true }, 2);
  const profiles = () => app.state().profiles.profileWithMetadata?.profiles.length;
  // The first opening ends without profiles, the second loads one, and the third keeps it. Leaving
  // each time unmounts the page, so that the fetch on mount runs again.
  for (const count of [0, 1, 1]) {
    const { pass, leave } = showScreen(app);
    await pass(5_000);
    expect(profiles()).toBe(count);
    leave();
  }
  // The one request is the successful one of the second opening. Lost attempts aren't listed, and
  // the third opening, which already has a stored household, sends none.
  expect(app.requests.filter(({ path }) => path.endsWith('ravik/profiles'))).toHaveLength(1);
});
