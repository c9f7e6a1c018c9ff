import { act, fireEvent, screen, within } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { onCompleteOrRestore } from '~/actions/items/changeItems';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp } from '../../../../dev/testing/testApp';

const DAY = 86_400_000;
const sheet = () => within(screen.getByRole('dialog'));
const press = (name: string | RegExp) => act(async () => fireEvent.click(screen.getByRole('button', { name })));
const titles = () =>
  sheet()
    .getAllByRole('heading')
    .map((title) => title.textContent);
const results = () => sheet().getByText(/^Show /).textContent;

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));

test('chips show how the list is sorted and filtered, and remove filters', async () => {
  const app = await createTestApp({ items: ['Milk', 'Eggs'] });
  vi.setSystemTime(app.time.now);
  showScreen(app);
  await press(/^Viewing options/);
  expect(titles()).toEqual(['Filter by', 'Added', 'Sort by']);
  expect(results()).toBe('Show 2 results');
  await press('A to Z. Toggle button. Not selected. Double tap to select.');
  await press('Last 24 hours Toggle button. Not selected. Double tap to select.');
  sheet().getByRole('button', { name: 'A to Z. Toggle button. Selected' });
  sheet().getByRole('button', { name: 'All Toggle button. Not selected. Double tap to select.' });
  await act(() => app.do(onCompleteOrRestore(app.item('Eggs'), 0)));
  expect(results()).toBe('Show 1 result');
  await press(/^Show 1 result\./);
  expect(screen.queryByRole('dialog')).toBeNull();

  vi.setSystemTime(app.time.now + 2 * DAY);
  await press(/^Viewing options/);
  expect(results()).toBe('Show 0 results');
  await press(/^Clear Filters/);
  expect(results()).toBe('Show 1 result');
  await press(/^Last 24 hours/);
  await press(/^Show 0 results\./);
  await press('Added: Last 24 hours. Button. Double Tap to dismiss.');
  expect(screen.queryByText('Added: Last 24 hours')).toBeNull();

  await press('Sort by: A to Z. A to Z. Button. Double Tap to change.');
  expect(titles()).toEqual(['Filter by', 'Sort by']);
  expect(sheet().queryByText('Clear Filters')).toBeNull();
  await press('Filter by. Double Tap to Expand.');
  expect(titles()).toEqual(['Filter by', 'Added', 'Sort by']);
  await act(async () => fireEvent.click(sheet().getByText('Filter by')));
  expect(titles()).toEqual(['Filter by', 'Sort by']);
});

test('the bar shows only while the list has open items', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  showScreen(app);
  screen.getByText('Sort by: Newest to oldest');
  await act(() => app.do(onCompleteOrRestore(app.item('Milk'), 0)));
  expect(screen.queryByText('Sort by: Newest to oldest')).toBeNull();
});

test('an unavailable sort order explains why', async () => {
  const app = await createTestApp({ items: ['Milk'], flags: { isInStoreSortingEnabled: true } });
  showScreen(app);
  await press(/^Viewing options/);
  expect(sheet().getByRole('button', { name: /^In-Store\./ })).toHaveProperty('disabled', true);
  await press('Tooltip icon, tap to show tooltip');
  await screen.findByText('In-store sorting option is only available in shopping tabs');
});
