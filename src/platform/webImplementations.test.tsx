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

test('storage ignores the keys of other pages at the same address', async () => {
  localStorage.setItem('theirs', '1');
  await deviceStorage.set('ours', 'a');
  expect(await deviceStorage.keys()).toEqual(['ours']);
  expect(await deviceStorage.get('theirs')).toBeUndefined();
});

test.each([
  ['text grows with the chosen size', {}, '30px', '45px'],
  ['text grows only up to its limit', { maxFontSizeMultiplier: 2 }, '20px', '30px'],
  ['text without scaling keeps its size', { allowFontScaling: false }, '10px', '15px'],
])('%s', async (_, properties, fontSize, lineHeight) => {
  render(
    <Text style={{ fontSize: 10, lineHeight: 15 }} {...properties}>
      Milk
    </Text>,
  );
  page.style.fontSize = '48px'; // three times the default
  await resize();
  const { style } = screen.getByText('Milk');
  expect([style.fontSize, style.lineHeight]).toEqual([fontSize, lineHeight]);
});

const TopInset = () => <Text>{`top ${useInsets().top}`}</Text>;

test('insets follow the CSS variables of the page', async () => {
  render(<TopInset />);
  screen.getByText('top 0');
  page.style.setProperty('--inset-top', '47px');
  await resize();
  screen.getByText('top 47');
});

test.each([
  ['Turn off', true],
  ['Keep', false],
])('a confirm dialog resolves to the choice of the tapped button: %s', async (caption, expected) => {
  const choice = showConfirmDialog({
    title: 'Sharing?',
    message: 'The link stops working.',
    confirm: 'Turn off',
    cancel: 'Keep',
  });
  fireEvent.click(screen.getByRole('button', { name: caption }));
  expect(await choice).toBe(expected);
  expect(screen.queryByRole('alertdialog')).toBeNull();
});

test('a confirm dialog that is closed without a choice resolves to false', async () => {
  const choice = showConfirmDialog({
    title: '',
    message: 'The link stops working.',
    confirm: 'Delete',
    cancel: 'Cancel',
  });
  screen.getByRole<HTMLDialogElement>('alertdialog', { name: 'The link stops working.' }).close(); // as Escape does
  expect(await choice).toBe(false);
});
