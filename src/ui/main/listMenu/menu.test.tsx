import { act, fireEvent, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { isGroupByCategorySelector } from '~/selectors/preferences';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp } from '../../../../dev/testing/testApp';
import { menuPositions } from './menuRows';

const sheet = () => within(screen.getByRole('dialog'));
const press = (name: string | RegExp) => act(async () => fireEvent.click(sheet().getByRole('button', { name })));
const openMenu = () => act(async () => fireEvent.click(screen.getByTestId('bottom_sheet_trigger')));
const labels = () =>
  sheet()
    .getAllByRole('button')
    .map((button) => button.textContent);

test('by default, the menu has only the switch for categories, which closes it', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  showScreen(app);
  await openMenu();
  sheet().getByRole('heading', { name: 'Norra Shopping List' });
  expect(labels()).toEqual(['Group by Categories', 'DONE']);
  await press(/Enabled\. Tap to toggle\.$/);
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(isGroupByCategorySelector(app.state())).toBe(false);
});

test('without the organization chips, the menu has the sort order and the lists', async () => {
  const flags = { isOrgFeatureSortingEnabledSelector: false, isMainPageHeaderRefactorEnabled: false };
  const app = await createTestApp({ items: ['Milk'], flags });
  showScreen(app);
  await openMenu();
  expect(labels()).toEqual([
    'Group by Categories',
    'Sort List byNewest to oldest',
    'Norra Shopping List 1 item',
    'DONE',
  ]);
  await press(/^Sort List by\./);
  await screen.findByRole('dialog', { name: 'Sort List by' });
  await press('Z to A. Checkmark. Status: unchecked');
  sheet().getByRole('button', { name: 'Z to A. Checkmark. Status: checked' });
  sheet().getByRole('button', { name: 'Newest to oldest. Checkmark. Status: unchecked' });
  await press('Sort List by');
  expect(labels()).toContain('Sort List byZ to A');
});

test('hides the menu button if the menu would be empty', async () => {
  const app = await createTestApp({ items: ['Milk'], flags: { isOrgFeatureGroupingEnabledSelector: true } });
  showScreen(app);
  screen.getByRole('button', { name: /^Share/ });
  expect(screen.queryByTestId('bottom_sheet_trigger')).toBeNull();
});

test.each([
  [0, 0.1, 0.1],
  [4, 0.5, 0.5],
  [5, 0.6, 0.6],
  [6, 0.5, 0.7],
])('a menu of %i rows', (rowCount, initial, final) => {
  const { initialPosition, finalPosition } = menuPositions(rowCount);
  expect(initialPosition).toBeCloseTo(initial);
  expect(finalPosition).toBeCloseTo(final);
});
