import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { memo, Profiler } from 'react';
import { useSelector } from 'react-redux';
import { expect, test, vi } from 'vitest';
import { onCompleteOrRestore, onUpdateListItemNote } from '~/actions/items/changeItems';
import type { DisplayItem } from '~/lists/displayItem';
import { listDataSelector } from '~/selectors/listPage';
import { AppProvider } from '~/ui/kit/AppProvider';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../../../dev/testing/testApp';
import { ListItemsRow } from './ListItemsRow';

/** Rows and entry as in the chain's app. */
const flags = { isListItemCardDesignEnabled: false, isAddItemButtonRedesignEnabled: false };

const row = (name: string) => within(screen.getByRole('group', { name }));
const tick = (name: string) => fireEvent.click(row(name).getByRole('checkbox'));
const tapName = (name: string) => fireEvent.click(row(name).getByText(name));
const type = (field: HTMLElement, value: string) => fireEvent.change(field, { target: { value } });
const pressReturn = (field: HTMLElement) => fireEvent.keyDown(field, { key: 'Enter' });
const renames = (app: TestApp) => app.sent('updatelistitem').map((body): string => Object(body).value);

test('an item is ticked when its row has faded, and once, however often its box was pressed', async () => {
  const app = await createTestApp({ items: ['Milk', 'Eggs'], flags });
  const { pass } = showScreen(app);
  tick('Milk');
  tick('Milk');
  expect(app.item('Milk').completed).toBe(false);
  await screen.findByText('Milk moved to Completed.');
  await pass(1_000);
  expect(app.item('Milk').completed).toBe(true);
  expect(app.writes()).toEqual(['PUT updatelistitem']);

  fireEvent.click(screen.getByRole('button', { name: /^COMPLETED \(1\)/ }));
  tick('Milk');
  await waitFor(() => expect(app.item('Milk').completed).toBe(false));
  expect(row('Milk').getByRole('checkbox', { checked: false })).toBeDefined();
});

test('a finger on its way to the next box does not tick the one after it, which has moved up there', async () => {
  const app = await createTestApp({ items: ['Milk', 'Butter'], flags });
  showScreen(app);
  const [upper = '', lower = ''] = screen.getAllByRole('group').map((one) => one.getAttribute('aria-label') ?? '');
  const press = (name: string) => {
    const box = row(name).getByRole('checkbox');
    fireEvent.mouseDown(box, { buttons: 1 });
    fireEvent.mouseUp(box);
    fireEvent.click(box);
    return box.getAttribute('aria-disabled') === 'true';
  };
  vi.useFakeTimers({ toFake: ['Date'] });
  expect(press(upper)).toBe(true);
  await waitFor(() => expect(screen.queryByRole('group', { name: upper })).toBeNull());
  expect(press(lower)).toBe(false);
  vi.setSystemTime(Date.now() + 300);
  expect(press(lower)).toBe(true);
});

test.each<[string, (app: TestApp, leave: () => void) => unknown]>([
  ['the page goes away', (_, leave) => leave()],
  ['the customer turns to another app', (app) => act(() => app.turnTo('background'))],
])('a press on a box is sent at once when %s', async (_, happen) => {
  const app = await createTestApp({ items: ['Milk'], flags });
  const { leave, pass } = showScreen(app);
  tick('Milk');
  await happen(app, leave);
  await pass(100);
  expect(app.rows()).toEqual(['(Milk)']);
  expect(app.writes()).toEqual(['PUT updatelistitem']);
});

test('an item that another device has ticked meanwhile stays ticked', async () => {
  const app = await createTestApp({ items: ['Milk'], flags });
  const { pass, leave } = showScreen(app);
  tick('Milk');
  await act(() => app.do(onCompleteOrRestore(app.item('Milk'), 0)));
  leave();
  await pass(1_000);
  expect(app.rows()).toEqual(['(Milk)']);
});

test.each([
  ['blanks around a name do not count', '  Oat milk ', ['Oat milk'], 'Oat milk'],
  ['nor do blanks alone', '   ', [], 'Milk'],
  ['a name that stays is not sent', ' Milk', [], 'Milk'],
])('the return key ends an edit, and losing the focus after it changes nothing: %s', async (_, typed, sent, shown) => {
  const app = await createTestApp({ items: ['Milk'], flags });
  const { pass } = showScreen(app);
  tapName('Milk');
  const field = screen.getByRole('textbox', { name: 'Milk' });
  type(field, typed);
  pressReturn(field);
  fireEvent.blur(field);
  expect(screen.getByText(shown)).toBeDefined();
  await pass(1_000);
  expect(renames(app)).toEqual(sent);
  expect(row(shown).getByText(shown)).toBeDefined();
});

test('an edit goes on when its item changes, and counts when its row goes away', async () => {
  const app = await createTestApp({ flags });
  const { pass, leave } = showScreen(app);
  fireEvent.click(screen.getByTestId('add_item'));
  const entry = screen.getByTestId('edit_add_item');
  type(entry, 'Milk');
  pressReturn(entry);
  await pass(10);
  const { id } = app.item('Milk');
  tapName('Milk');
  type(screen.getByRole('textbox', { name: 'Milk' }), 'Oat milk');
  await pass(1_000);
  expect(app.item('Milk').id).not.toBe(id);
  await act(() => app.do(onUpdateListItemNote(app.item('Milk'), 'the large one')));
  expect(screen.getByDisplayValue('Oat milk')).toBeDefined();
  leave();
  await new Promise((resolve) => setTimeout(resolve, 10));
  await pass(1_000);
  expect(app.rows()).toEqual(['Oat milk']);
});

test.each([
  ['a number is the new quantity', '3', 3],
  ['a word changes nothing', '2 l', 2],
  ['nor does a sign', '-', 2],
  ['0 takes the item off the list', '0', undefined],
])('quantities: %s', async (_, typed, quantity) => {
  const app = await createTestApp({ items: ['Milk'], flags: { ...flags, isQuantityFeatureEnabled: true } });
  const { pass } = showScreen(app);
  const edit = async (text: string) => {
    fireEvent.click(screen.getByTestId('Milk_item_menu'));
    fireEvent.click(await screen.findByTestId('Milkchange_quantity'));
    const field = await screen.findByRole('textbox', { name: 'Quantity' });
    type(field, text);
    fireEvent.blur(field);
    await pass(1_000);
  };
  await edit('2');
  await edit(typed);
  expect(app.list().listItems.map((item) => item.quantity)).toEqual(quantity === undefined ? [] : [quantity]);
});

type OnRowRender = (name: string) => void;
const AllRows = ({ onRowRender }: { onRowRender: OnRowRender }) =>
  useSelector(listDataSelector).map(({ data }) =>
    data.map((item) => <CountedRow key={item.id} item={item} onRowRender={onRowRender} />),
  );

// A profiler also counts when it is merely handed to React again.
const CountedRow = memo(({ item, onRowRender }: { item: DisplayItem; onRowRender: OnRowRender }) => (
  <Profiler id={item.value} onRender={onRowRender}>
    <ListItemsRow item={item} />
  </Profiler>
));

test('however many rows there are, a change of one item draws its own row alone', async () => {
  const app = await createTestApp({ items: Array.from({ length: 300 }, (_, index) => `Item ${index}`), flags });
  const rendered = new Set<string>();
  render(
    <AppProvider services={app.services}>
      <AllRows onRowRender={(name) => rendered.add(name)} />
    </AppProvider>,
  );
  // The pictures of the boxes come a moment later.
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(rendered.size).toBe(300);
  rendered.clear();
  // By its test id: a look for a role takes seconds among so many.
  fireEvent.click(screen.getByTestId('Item 150_checkbox'));
  await waitFor(() => expect(app.item('Item 150').completed).toBe(true));
  await act(() => app.time.pass(1_000));
  expect([...rendered]).toEqual(['Item 150']);
});
