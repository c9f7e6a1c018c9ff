import { act, fireEvent, render, screen } from '@testing-library/react';
import { useContext } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { bannerManager, showErrorMessage } from '~/resources/notices';
import { recordAnnouncements } from '../../../../dev/testing/announcements';
import { Text } from '../text/Text';
import { FlashBanner } from './FlashBanner';
import { TimedMessageBanner } from './TimedMessageBanner';
import { Toast, ToastContext } from './Toast';

beforeEach(() => {
  vi.useFakeTimers();
});

const pass = (milliseconds: number) => act(() => vi.advanceTimersByTime(milliseconds));
const messages = () => screen.queryAllByRole('alert').map((alert) => alert.textContent);

test('shows each timed banner for its full time, even if it replaces another', () => {
  render(<TimedMessageBanner />);
  const show = (options: Parameters<typeof bannerManager.renderBanner>[0]) =>
    act(() => bannerManager.renderBanner(options));

  show({ message: 'Saved' });
  pass(2000);
  show({ message: 'Moved', element: <Text>Not beside a message</Text>, timeout: 0 });
  pass(2999);
  show({ message: '' });
  expect(messages()).toEqual(['Moved']);
  pass(1);
  expect(messages()).toEqual([]);

  show({ element: <Text>A view</Text>, timeout: 6000 });
  pass(5999);
  expect(messages()).toEqual(['A view']);
  pass(1);
  expect(messages()).toEqual([]);
});

function ToastButton({ message, onPress }: { message: string; onPress?: () => void }) {
  const { showToast } = useContext(ToastContext);
  return <button type="button" title={message} onClick={() => showToast(message, onPress && 'Undo', onPress)} />;
}

test('a toast replaces the previous one and stays for its full time', () => {
  render(
    <Toast>
      <ToastButton message="Milk added" />
      <ToastButton message="Eggs added" />
    </Toast>,
  );
  fireEvent.click(screen.getByTitle('Milk added'));
  pass(1000);
  fireEvent.click(screen.getByTitle('Eggs added'));
  pass(2499);
  fireEvent.click(screen.getByText('Eggs added'));
  expect(messages()).toEqual(['Eggs added']);
  pass(501);
  expect(messages()).toEqual([]);
});

test('a toast shows in the nearest `Toast`, and its button hides it before acting', () => {
  const presses: unknown[] = [];
  render(
    <Toast>
      <Toast>
        <ToastButton message="Milk added" onPress={() => presses.push('undone')} />
      </Toast>
    </Toast>,
  );
  fireEvent.click(screen.getByTitle('Milk added'));
  expect(messages()).toEqual(['Milk added Undo']);
  fireEvent.click(screen.getByRole('button', { name: 'Milk added Undo' }));
  expect([messages(), presses]).toEqual([[], ['undone']]);
});

test.each([
  ['an error', FlashBanner, showErrorMessage],
  ['a timed banner', TimedMessageBanner, (message: string) => bannerManager.renderBanner({ message })],
])('%s moves to the page below if its layer closes, and is read out only once', (_, Banner, showMessage) => {
  const announcements = recordAnnouncements();
  const page = render(<Banner />);
  const sheet = render(<Banner />);
  act(() => showMessage('There was a problem'));
  expect([page.container.textContent, sheet.container.textContent]).toEqual(['', 'There was a problem']);
  act(() => sheet.unmount());
  expect(page.container.textContent).toBe('There was a problem');
  expect(announcements).toEqual(['There was a problem']);
});

test('a tap hides an error', () => {
  render(<FlashBanner />);
  act(() => showErrorMessage('There was a problem'));
  fireEvent.click(screen.getByText('There was a problem'));
  expect(messages()).toEqual([]);
});
