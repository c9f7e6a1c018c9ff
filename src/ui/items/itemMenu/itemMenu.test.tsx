import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onAddItemKeyword } from '~/actions/items/addItems';
import { onEditListItem } from '~/actions/items/changeItems';
import { onFetchCorvaneLists } from '~/actions/lists/wishLists';
import { text } from '../../../../dev/services/http';
import { createPersonMetadata } from '../../../../dev/services/lists/personMetadata';
import { ann, sam } from '../../../../dev/services/people';
import { ANNS_LIST } from '../../../../dev/services/testClients';
import { recordAnnouncements } from '../../../../dev/testing/announcements';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp } from '../../../../dev/testing/testApp';

const flags = {
  isListItemCardDesignEnabled: false,
  isAddItemButtonRedesignEnabled: false,
  isMoveToAnotherListEnabledSelector: true,
};

async function openMenu(name: string) {
  fireEvent.click(screen.getByTestId(`${name}_item_menu`));
  return within(await screen.findByRole('dialog'));
}
const choose = (title: string) => fireEvent.click(screen.getByRole('button', { name: new RegExp(`^${title}`) }));
const rowsOf = (menu: ReturnType<typeof within>) =>
  menu.getAllByRole('button').map((button: HTMLElement) => button.getAttribute('aria-label')?.replace('. Button', ''));

test('each time it opens, the menu reflects the current lists and connection', async () => {
  const app = await createTestApp({ items: ['Milk'], flags });
  showScreen(app);
  await act(() => app.do(onFetchCorvaneLists()));
  expect(rowsOf(await openMenu('Milk'))).toContain('Move to another list');
  fireEvent.click(screen.getByTestId('bottom_sheet_cancel_button'));
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  await act(() => app.connect(false));
  expect(rowsOf(await openMenu('Milk'))).not.toContain('Move to another list');
});

test.each([
  ['the item menu', undefined],
  ['"Change category"', 'Change category'],
  ['"Move to another list"', 'Move to another list'],
])('%s closes when the item is deleted elsewhere', async (_, title) => {
  const app = await createTestApp({ items: ['Milk', 'Tea'], flags });
  showScreen(app);
  await act(() => app.do(onFetchCorvaneLists()));
  await openMenu('Milk');
  if (title) choose(title);
  const list = app.world.lists[ANNS_LIST];
  if (list) list.items = Object.fromEntries(Object.entries(list.items).filter(([, { name }]) => name !== 'Milk'));
  await act(() => app.do(onFetchAllItems('Get_list_items')));
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  expect(rowsOf(await openMenu('Tea'))).toContain('Edit');
});

test.each([
  ['Edit', ['Oat milk']],
  ['Delete', []],
])('%s works on an item that got its id from the service while its menu was open', async (title, rows) => {
  const app = await createTestApp({ flags });
  const { pass } = showScreen(app);
  fireEvent.click(screen.getByTestId('add_item'));
  const entry = screen.getByTestId('edit_add_item');
  fireEvent.change(entry, { target: { value: 'Milk' } });
  fireEvent.keyDown(entry, { key: 'Enter' });
  await pass(10);
  const { id } = app.item('Milk');
  await openMenu('Milk');
  await pass(1_000);
  expect(app.item('Milk').id).not.toBe(id);

  choose(title);
  if (title === 'Edit') {
    const field = await screen.findByRole('textbox', { name: 'Milk' });
    await waitFor(() => expect(document.activeElement).toBe(field));
    fireEvent.change(field, { target: { value: 'Oat milk' } });
    fireEvent.blur(field);
  }
  await waitFor(() => expect(app.rows()).toEqual(rows));
  await pass(1_000);
  expect(Object.values(app.world.lists).flatMap(({ items }) => Object.values(items).map(({ name }) => name))).toEqual(
    rows,
  );
});

test('"Thanks for your feedback" stays in the menu after the service has removed the speaker', async () => {
  const app = await createTestApp({ items: ['Milk'], flags });
  const { pass } = showScreen(app);
  for (const item of Object.values(app.world.lists[ANNS_LIST]?.items ?? {}))
    item.metadata = createPersonMetadata(sam.personId, 'Sam', 0);
  await act(() => app.do(onFetchAllItems('Get_list_items')));
  const menu = await openMenu('Milk');
  choose('Not Sam');
  await pass(1_000);
  expect(app.writes()).toEqual(['PUT updatelistitem']);
  expect(menu.getByText('Thanks for your feedback')).toBeDefined();
});

test.each<[string, object, boolean, string, string[]]>([
  ['an item moves into another list', {}, false, 'Milk moved to Wish List', []],
  ['an item moves even if the customer closes the sheet', {}, true, 'Milk moved to Wish List', []],
  [
    'a rejected move leaves the item on the list',
    { rejection: text('No', 500) },
    false,
    'There was a problem with your request. Please try again later.',
    ['Milk'],
  ],
])('%s', async (_, conditions, isClosed, message, rows) => {
  const app = await createTestApp({ items: ['Milk'], flags });
  const announcements = recordAnnouncements();
  const { pass } = showScreen(app);
  await act(() => app.do(onFetchCorvaneLists()));
  app.setConditions('movelistitems', conditions, 9);
  await openMenu('Milk');
  choose('Move to another list');
  choose('Wish List');
  expect(screen.getByText('Moving Item')).toBeDefined();
  if (isClosed) fireEvent.click(screen.getByTestId('bottom_sheet_cancel_button'));
  await pass(1_000);
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  expect([...app.banners, screen.queryByText(message)?.textContent]).toContain(message);
  expect([...app.banners, ...announcements]).toEqual([message]);
  expect(app.rows()).toEqual(rows);
  expect(app.sent('movelistitems')).toHaveLength(1);
});

test.each([
  ['wait for their next try', { rejection: text('Service Unavailable', 503) }],
  ['are still being sent', { responseDelayMs: 3_000 }],
])('items changed offline can be moved although the changes %s', async (_, conditions) => {
  const app = await createTestApp({ items: ['Milk'], flags });
  const { pass } = showScreen(app);
  await act(() => app.do(onFetchCorvaneLists()));
  await act(() => app.connect(false));
  await act(() => app.do(onEditListItem(app.item('Milk'), 'Oat milk', 0)));
  await act(() => app.do(onAddItemKeyword('Eggs', ANNS_LIST)));
  app.setConditions('listitem', conditions, 2);
  await act(() => app.connect(true));
  for (const name of ['Oat milk', 'Eggs']) {
    await openMenu(name);
    choose('Move to another list');
    choose('Wish List');
    await pass(10_000);
    await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  }
  expect(app.world.customers[ann.customerId]?.wishLists[0]?.items).toEqual(['Oat milk', 'Eggs']);
  expect([app.rows(), app.banners]).toEqual([[], []]);
});

test('an item is not moved under its old name if the service does not accept the new one', async () => {
  const app = await createTestApp({ items: ['Milk'], flags });
  const { pass } = showScreen(app);
  await act(() => app.do(onFetchCorvaneLists()));
  await act(() => app.connect(false));
  await act(() => app.do(onEditListItem(app.item('Milk'), 'Oat milk', 0)));
  app.setConditions('updatelistitem', { rejection: text('Service Unavailable', 503) }, 9);
  await act(() => app.connect(true));
  await openMenu('Oat milk');
  choose('Move to another list');
  choose('Wish List');
  await pass(10_000);
  expect(app.banners).toEqual(['There was a problem with your request. Please try again later.']);
  expect([app.rows(), app.sent('movelistitems')]).toEqual([['Oat milk'], []]);
});

test('the category sheet lists used categories first, and its title returns to the menu', async () => {
  const app = await createTestApp({ items: ['Milk', 'Butter', 'Kale'], flags });
  const { pass } = showScreen(app);
  await openMenu('Milk');
  choose('Change category');
  const categories = await screen.findByRole('dialog', { name: 'Change category' });
  expect(rowsOf(within(categories)).slice(1, 4)).toEqual(['Dairy. 2 items', 'Produce. 1 item', 'Bakery']);
  choose('Change category');
  choose('Change category');
  choose('Produce');
  await screen.findByText('Milk moved to Produce');
  await pass(1_000);
  expect(app.sent('updatelistmetadata')).toHaveLength(1);
});

test('a rejected change of category takes back its confirmation', async () => {
  const app = await createTestApp({ items: ['Milk'], flags });
  const { pass } = showScreen(app);
  app.setConditions('updatelistmetadata', { rejection: text('No', 500) });
  await openMenu('Milk');
  choose('Change category');
  choose('Bakery');
  expect(screen.getByText('Milk moved to Bakery')).toBeDefined();
  await pass(1_000);
  expect(screen.queryByText('Milk moved to Bakery')).toBeNull();
  expect(app.banners).toEqual(['There was a problem with your request. Please try again later.']);
});
