import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { memo, Profiler } from 'react';
import { useSelector } from 'react-redux';
import { expect, test, vi } from 'vitest';
import { onCompleteOrRestore, onUpdateListItemNote } from '~/actions/items/changeItems';
import type { DisplayItem } from '~/lists/displayItem';
import { listDataSelector } from '~/selectors/listPage';
import { AppProvider } from '~/ui/kit/AppProvider';
import { text } from '../../../../dev/services/http';
import type { NetworkConditions } from '../../../../dev/simulation/services';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../../../dev/testing/testApp';
import { ListItemsRow } from './ListItemsRow';
import { swipeableManager } from './swipeableManager';

/** Rows and "Add Item" as in the chain's app today. */
const flags = { isListItemCardDesignEnabled: false, isAddItemButtonRedesignEnabled: false };

const row = (name: string) => within(screen.getByRole('group', { name }));
const tick = (name: string) => fireEvent.click(row(name).getByRole('checkbox'));
const tapName = (name: string) => fireEvent.click(row(name).getByText(name));
const type = (field: HTMLElement, value: string) => fireEvent.change(field, { target: { value } });
const pressReturn = (field: HTMLElement) => fireEvent.keyDown(field, { key: 'Enter' });
const renames = (app: TestApp) => app.sent('updatelistitem').map((body): string => Object(body).value);

test('two taps on a checkbox complete the item once, after its row has faded', async () => {
  const app = await createTestApp({ items: ['Milk', 'Eggs'], flags });
  const { pass } = showScreen(app);
  tick('Milk');
  tick('Milk');
  expect(row('Milk').getByRole('checkbox', { checked: true })).toBeDefined();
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

test.each<[string, Partial<NetworkConditions>, string[]]>([
  ['disappears if the service rejects the change', { rejection: text('InputFailure', 400) }, []],
  ['stays if the change is queued for lack of a response', { isRequestLost: true }, ['Milk moved to Completed.']],
])('the toast of a completed item %s', async (_, conditions, toasts) => {
  const app = await createTestApp({ items: ['Milk', 'Eggs'], flags });
  const { pass } = showScreen(app);
  const shown = () => screen.queryAllByText(/moved to Completed\.$/).map(({ textContent }) => textContent);
  app.setConditions('updatelistitem', conditions, 9);
  tick('Milk');
  await screen.findByText('Milk moved to Completed.');
  await pass(2_000);
  expect(shown()).toEqual(toasts);
});

test('a rejected change leaves the toast of a later one', async () => {
  const app = await createTestApp({ items: ['Milk', 'Eggs'], flags });
  const { pass } = showScreen(app);
  app.setConditions('updatelistitem', { rejection: text('InputFailure', 400) });
  tick('Milk');
  await screen.findByText('Milk moved to Completed.');
  tick('Eggs');
  await screen.findByText('Eggs moved to Completed.');
  await pass(1_000);
  expect(app.rows()).toEqual(['Milk', '(Eggs)']);
  screen.getByText('Eggs moved to Completed.');
});

test.each<[string, (app: TestApp, leave: () => void) => unknown]>([
  ['the page closes', (_, leave) => leave()],
  ['the customer switches to another app', (app) => act(() => app.turnTo('background'))],
])('a tap on a checkbox is sent at once when %s', async (_, happen) => {
  const app = await createTestApp({ items: ['Milk'], flags });
  const { leave, pass } = showScreen(app);
  tick('Milk');
  await happen(app, leave);
  await pass(100);
  expect(app.rows()).toEqual(['(Milk)']);
  expect(app.writes()).toEqual(['PUT updatelistitem']);
});

test('a row that is swiped open while a completed one fades stays open', async () => {
  const app = await createTestApp({ items: ['Milk'], flags });
  showScreen(app);
  tick('Milk');
  const recenter = vi.fn();
  swipeableManager.recenterAndSetSwipeable({ recenter });
  await waitFor(() => expect(app.item('Milk').completed).toBe(true));
  expect(recenter).not.toHaveBeenCalled();
});

test('a tap on a checkbox changes nothing if another device has completed the item since', async () => {
  const app = await createTestApp({ items: ['Milk'], flags });
  const { pass, leave } = showScreen(app);
  tick('Milk');
  await act(() => app.do(onCompleteOrRestore(app.item('Milk'), 0)));
  leave();
  await pass(1_000);
  expect(app.rows()).toEqual(['(Milk)']);
});

test.each([
  ['the name is trimmed', '  Oat milk ', ['Oat milk'], 'Oat milk'],
  ['a blank name is ignored', '   ', [], 'Milk'],
  ['a name without visible characters is ignored', '\u200B\uFEFF', [], 'Milk'],
  ["an unchanged name isn't sent", ' Milk', [], 'Milk'],
])('the return key ends an edit, and the blur after it does nothing: %s', async (_, typed, sent, shown) => {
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

test('an edit continues when its item changes, and is saved when its row unmounts', async () => {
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
  ['a number is saved', '3', 3],
  ['text with letters is ignored', '2 l', 2],
  ['a sign alone is ignored', '-', 2],
  ['0 deletes the item', '0', undefined],
])('a typed quantity: %s', async (_, typed, quantity) => {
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

// Memoized, because a profiler also reports re-renders of its parent.
const CountedRow = memo(({ item, onRowRender }: { item: DisplayItem; onRowRender: OnRowRender }) => (
  <Profiler id={item.value} onRender={onRowRender}>
    <ListItemsRow item={item} />
  </Profiler>
));

test('a change of one item re-renders only its own row', async () => {
  const app = await createTestApp({ items: Array.from({ length: 300 }, (_, index) => `Item ${index}`), flags });
  const rendered = new Set<string>();
  render(
    <AppProvider services={app.services}>
      <AllRows onRowRender={(name) => rendered.add(name)} />
    </AppProvider>,
  );
  // Wait for the images of the checkboxes.
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(rendered.size).toBe(300);
  rendered.clear();
  // By test id: a query by role takes seconds with this many rows.
  fireEvent.click(screen.getByTestId('Item 150_checkbox'));
  await waitFor(() => expect(app.item('Item 150').completed).toBe(true));
  await act(() => app.time.pass(1_000));
  expect([...rendered]).toEqual(['Item 150']);
});
