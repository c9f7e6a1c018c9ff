import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { activeListItemsSelector } from '~/selectors/items';
import { loadNativeTrivexsComplete } from '~/state/remoteConfig';
import { text } from '../../../../dev/services/http';
import { changeItem } from '../../../../dev/services/lists/items';
import { ANNS_LIST } from '../../../../dev/services/testClients';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../../../dev/testing/testApp';

const flags = {
  isNoteFeatureEnabled: true,
  isCategoryOverrideRedesignEnabled: true,
  isListItemCardDesignEnabled: false,
};

async function openMenu(app: TestApp, name: string) {
  app.store.dispatch(loadNativeTrivexsComplete(new Map([['TAMU_NORRA_BAZRO_NOTES_422434', 'T1']])));
  const { pass } = showScreen(app);
  const open = async () => {
    fireEvent.click(screen.getByTestId(`${name}_item_menu`));
    return within(await screen.findByRole('dialog'));
  };
  const close = async () => {
    fireEvent.click(screen.getByTestId('bottom_sheet_cancel_button'));
    await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
    await pass(1_000);
  };
  return { pass, open, close, menu: await open() };
}

/** Changes the list's first item from Sam's phone. */
function changeBySam(app: TestApp, changes: Parameters<typeof changeItem>[3]) {
  const list = app.world.lists[ANNS_LIST];
  const item = Object.values(list?.items ?? {})[0];
  if (list && item) changeItem({ now: app.time.now }, list, item, changes);
}

test('a note being typed survives changes from other devices, and is saved once', async () => {
  const app = await createTestApp({ items: ['Milk'], flags });
  const { open, close } = await openMenu(app, 'Milk');
  const field = () => screen.getByRole('textbox');
  fireEvent.focus(field());
  fireEvent.change(field(), { target: { value: ' 2% ' } });
  changeBySam(app, { quantity: 2 });
  await act(() => app.do(onFetchAllItems('Get_list_items')));
  expect(field()).toHaveProperty('value', ' 2% ');
  expect(app.writes()).toEqual([]);

  fireEvent.blur(field());
  expect(field()).toHaveProperty('value', '2%');
  await close();
  expect(app.writes()).toHaveLength(1);
  expect(app.item('Milk')).toMatchObject({ note: '2%', quantity: 2 });
  screen.getByText('Note: 2%');

  // A saved note follows other devices, and an empty one removes its line from the row.
  await open();
  changeBySam(app, { note: 'Oat' });
  await act(() => app.do(onFetchAllItems('Get_list_items')));
  expect(field()).toHaveProperty('value', 'Oat');
  fireEvent.change(field(), { target: { value: '' } });
  await close();
  expect(app.writes()).toHaveLength(2);
  expect(screen.queryByText(/^Note:/)).toBeNull();
});

test('a note being typed is saved when the customer leaves the app, who can then go on typing', async () => {
  const app = await createTestApp({ items: ['Milk'], flags });
  const { menu, close } = await openMenu(app, 'Milk');
  const field = menu.getByRole('textbox');
  fireEvent.change(field, { target: { value: '2% ' } });
  await act(() => app.turnTo('background'));
  expect(app.item('Milk').note).toBe('2%');
  await act(() => app.turnTo('active'));
  expect(field).toHaveProperty('value', '2% ');
  fireEvent.change(field, { target: { value: '2% fat' } });
  await close();
  expect(app.item('Milk').note).toBe('2% fat');
  expect(app.writes()).toHaveLength(2);
});

test('a rejected note stays in its field, and is sent again when the menu closes', async () => {
  const app = await createTestApp({ items: ['Milk'], flags });
  const { menu, close, pass } = await openMenu(app, 'Milk');
  app.setConditions('/items/', { rejection: text('InputFailure', 400) });
  const field = menu.getByRole('textbox');
  fireEvent.change(field, { target: { value: '2%' } });
  fireEvent.blur(field);
  await pass(1_000);
  expect(app.item('Milk').note).toBeUndefined();
  expect(field).toHaveProperty('value', '2%');
  await close();
  expect(app.item('Milk').note).toBe('2%');
});

test('deleting an item drops the note being typed', async () => {
  const app = await createTestApp({ items: ['Milk'], flags });
  const { menu, pass } = await openMenu(app, 'Milk');
  fireEvent.change(menu.getByRole('textbox'), { target: { value: '2%' } });
  fireEvent.click(menu.getByRole('button', { name: /^Delete/ }));
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  await pass(5_000);
  expect([app.writes(), app.banners]).toEqual([['DELETE deletelistitem'], []]);
});

test.each<[string, object, string, string[]]>([
  ['applies to all items of that name', {}, 'Deli', ['Milk moved to Deli.']],
  [
    'is rolled back with an error if the service rejects it',
    { rejection: text('InputFailure', 400) },
    'Dairy',
    ['There was a problem with your request. Please try again later.'],
  ],
])('a chosen category %s', async (_, conditions, category, messages) => {
  const app = await createTestApp({ items: ['Milk', 'milk'], flags });
  const { menu, pass } = await openMenu(app, 'Milk');
  app.setConditions('updatelistmetadata', conditions);
  fireEvent.click(menu.getByText('Category'));
  const chosen = () => menu.getAllByRole('radio', { checked: true }).map(({ textContent }) => textContent);
  expect(chosen()).toEqual(['Dairy']);
  fireEvent.click(menu.getByRole('radio', { name: 'Deli' }));
  expect(chosen()).toEqual(['Deli']);
  menu.getByText('Milk moved to Deli.');

  await pass(1_000);
  expect(chosen()).toEqual([category]);
  expect(screen.queryAllByText(/^There was a problem|moved to/).map(({ textContent }) => textContent)).toEqual(
    messages,
  );
  expect(app.sent('updatelistmetadata')).toHaveLength(1);
  expect(activeListItemsSelector(app.state()).map(({ categoryValue }) => categoryValue)).toEqual([category, category]);
});
