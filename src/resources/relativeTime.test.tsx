import { act, render } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { initLocalizedResources, localizeMoment } from './current';
import { relativeTime } from './relativeTime';
import { useRelativeTime } from './useRelativeTime';

const second = 1000;
const minute = 60 * second;
const hour = 60 * minute;
const day = 24 * hour;

test.each([
  [-5 * minute, 'a few seconds ago'],
  [minute - 1, 'a few seconds ago'],
  [minute, 'a minute ago'],
  [2 * minute, '2 minutes ago'],
  [hour - 1, '59 minutes ago'],
  [hour, 'an hour ago'],
  [day - 1, '23 hours ago'],
  [2 * day - 1, 'a day ago'],
  [30 * day - 1, '29 days ago'],
  [30 * day, 'a month ago'],
  [364 * day, '12 months ago'],
  [800 * day, '2 years ago'],
])('%i ms back reads "%s"', (elapsed, text) => {
  expect(relativeTime(0, elapsed)).toBe(text);
});

test("uses the customer's language", () => {
  initLocalizedResources('es_MX');
  localizeMoment();
  expect(relativeTime(0, hour)).toBe('hace una hora');
  expect(relativeTime(0, 5 * minute)).toBe('hace 5 minutos');
});

const Ago = () => <Text>{useRelativeTime(0)}</Text>;

test('updates visible times with one shared timer, which ends with the last of them', () => {
  vi.useFakeTimers({ now: 0 });
  const page = render(
    <>
      <Ago />
      <Ago />
    </>,
  );
  act(() => vi.advanceTimersByTime(5 * minute));
  expect(page.getAllByText('5 minutes ago')).toHaveLength(2);
  expect(vi.getTimerCount()).toBe(1);
  page.unmount();
  expect(vi.getTimerCount()).toBe(0);
});
