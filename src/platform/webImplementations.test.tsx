import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { showConfirmDialog } from './confirmDialog.web';
import { useInsets } from './insets.web';
import { deviceStorage } from './storage.web';
import { Text } from './Text.web';

const page = document.documentElement;
const resize = () => act(() => window.dispatchEvent(new Event('resize')));

afterEach(() => {
  page.removeAttribute('style');
  localStorage.clear();
});

test('storage keeps out of the way of others at the same address', async () => {
  localStorage.setItem('theirs', '1');
  await deviceStorage.set('ours', 'a');
  expect(await deviceStorage.keys()).toEqual(['ours']);
  expect(await deviceStorage.get('theirs')).toBeUndefined();
});

test.each([
  ['a text grows with the chosen size', {}, '30px', '45px'],
  ['no further than it may', { maxFontSizeMultiplier: 2 }, '20px', '30px'],
  ['not at all when that is switched off', { allowFontScaling: false }, '10px', '15px'],
])('%s', async (_, properties, fontSize, lineHeight) => {
  render(
    <Text style={{ fontSize: 10, lineHeight: 15 }} {...properties}>
      Milk
    </Text>,
  );
  page.style.fontSize = '48px'; // three times the browser's own
  await resize();
  const { style } = screen.getByText('Milk');
  expect([style.fontSize, style.lineHeight]).toEqual([fontSize, lineHeight]);
});

const TopInset = () => <Text>{`top ${useInsets().top}`}</Text>;

test('insets follow what the page says of its edges', async () => {
  render(<TopInset />);
  screen.getByText('top 0');
  page.style.setProperty('--inset-top', '47px');
  await resize();
  screen.getByText('top 47');
});

test.each([
  ['Turn off', true],
  ['Keep', false],
])('a question is answered by its buttons: %s', async (caption, answer) => {
  const asked = showConfirmDialog({
    title: 'Sharing?',
    message: 'The link stops working.',
    confirm: 'Turn off',
    cancel: 'Keep',
  });
  fireEvent.click(screen.getByRole('button', { name: caption }));
  expect(await asked).toBe(answer);
  expect(screen.queryByRole('alertdialog')).toBeNull();
});

test('a question that is closed without a choice counts as declined', async () => {
  const asked = showConfirmDialog({
    title: '',
    message: 'The link stops working.',
    confirm: 'Delete',
    cancel: 'Cancel',
  });
  fireEvent.click(screen.getByRole('alertdialog', { name: 'The link stops working.' }));
  expect(await asked).toBe(false);
});
