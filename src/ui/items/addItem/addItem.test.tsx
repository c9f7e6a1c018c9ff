import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { ann, sam } from '../../../../dev/services/people';
import { ANNS_LIST } from '../../../../dev/services/testClients';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp } from '../../../../dev/testing/testApp';

const SAMS_LIST = `${sam.customerId}-shopping-list`;
const flags = { isListItemCardDesignEnabled: false, isAddItemButtonRedesignEnabled: false };
const entry = () => screen.getByRole('textbox', { name: 'Add Item' });
const enter = (text: string) => {
  fireEvent.change(entry(), { target: { value: text } });
  fireEvent.keyDown(entry(), { key: 'Enter' });
};

test('the field stays open after each item, and closes when an empty line is submitted', async () => {
  const app = await createTestApp({ flags });
  const { pass } = showScreen(app);
  fireEvent.click(screen.getByRole('button', { name: /^Add Item/ }));
  const field = entry();
  for (const text of [' Oat milk ', 'Lemons', '   ', 'Eggs']) {
    enter(text);
    expect(entry()).toBe(field);
    expect(document.activeElement).toBe(field);
    expect(field).toHaveProperty('value', '');
  }
  await pass(1_000);
  expect(app.rows().toSorted()).toEqual(['Eggs', 'Lemons', 'Oat milk']);
  expect(field).toHaveProperty('maxLength', 50);
  enter('');
  expect(screen.getByRole('button', { name: /^Add Item/ })).toBeDefined();
});

test('the hint of an empty list opens the field, and leaves an open one as it is', async () => {
  const app = await createTestApp({ flags: { ...flags, isPermanentSharingDeepLinkEnabledSelector: true } });
  const samsList = app.world.lists[SAMS_LIST];
  if (samsList) Object.assign(samsList, { collaboratorIds: [ann.customerId], items: {} });
  await app.do(onFetchAllItems('Get_list_items'));
  await app.do(onSwitchList(SAMS_LIST));
  showScreen(app);
  const hint = screen.getByRole('button', { name: 'Click here to add items!' });
  fireEvent.click(hint);
  fireEvent.change(entry(), { target: { value: 'Oat mi' } });
  fireEvent.click(hint);
  expect(entry()).toHaveProperty('value', 'Oat mi');
  expect(document.activeElement).toBe(entry());
});

test('keeps the typed text if the list disappears, and opens the add-item view for the next item', async () => {
  const app = await createTestApp({
    flags: {
      ...flags,
      isRecommendationsEnabledForAddItemAffordance: true,
      isPermanentSharingDeepLinkEnabledSelector: true,
    },
  });
  const samsList = app.world.lists[SAMS_LIST];
  if (!samsList) throw new Error('A list is missing');
  samsList.collaboratorIds = [ann.customerId];
  await app.do(onFetchAllItems('Get_list_items'));
  await app.do(onSwitchList(SAMS_LIST));
  showScreen(app);
  fireEvent.click(screen.getByRole('button', { name: /^Add Item/ }));
  fireEvent.change(entry(), { target: { value: 'Oat mi' } });
  samsList.collaboratorIds = [];
  await act(() => app.do(onFetchAllItems('Get_list_items')));
  expect(app.list().listInfo.listId).toBe(ANNS_LIST);
  expect(entry()).toHaveProperty('value', 'Oat mi');
  expect(document.activeElement).toBe(entry());
  enter('');
  fireEvent.click(screen.getByRole('button', { name: /^Add Item/ }));
  await screen.findByRole('dialog');
});

test('the add-item view clears its field after each item and when it reopens', async () => {
  const app = await createTestApp({ flags: { ...flags, isRecommendationsEnabledForAddItemAffordance: true } });
  const { pass } = showScreen(app);
  const open = async () => {
    fireEvent.click(screen.getByRole('button', { name: /^Add Item/ }));
    return within(await screen.findByRole('dialog'));
  };
  const view = await open();
  enter(' Milk');
  expect(view.getByText('Milk added to list.')).toBeDefined();
  expect(entry()).toHaveProperty('value', '');
  await pass(1_000);
  expect(app.rows()).toEqual(['Milk']);

  fireEvent.change(entry(), { target: { value: 'Egg' } });
  fireEvent.click(view.getByTestId('bottom_sheet_cancel_button'));
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  await open();
  expect(entry()).toHaveProperty('value', '');
});

test.each([
  ['blanks', '  '],
  ['invisible characters', '\u200B'],
])('the add-item view keeps its suggestions while the customer types only %s', async (_, typed) => {
  const completion = {
    isRecommendationsEnabledForAddItemAffordance: true,
    isAutoCompleteEnabledForAddItemAffordance: true,
  };
  showScreen(await createTestApp({ flags: { ...flags, ...completion } }));
  fireEvent.click(screen.getByRole('button', { name: /^Add Item/ }));
  await screen.findByRole('dialog');
  fireEvent.change(entry(), { target: { value: typed } });
  expect(screen.queryByTestId('ADD_ITEM_VIEW_DEFAULT_CONTENT')).not.toBeNull();
  fireEvent.change(entry(), { target: { value: 'Mi' } });
  expect(screen.queryByTestId('ADD_ITEM_VIEW_DEFAULT_CONTENT')).toBeNull();
});
