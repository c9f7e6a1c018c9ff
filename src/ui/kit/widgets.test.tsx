import { fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { currentTheme, initLocalizedResources } from '~/resources/current';
import { buildAccessibilityLabel } from './accessibilityLabels';
import { Button } from './buttons/Button';
import { BlockButton, FeedbackSubmitButton, FtuxButton, RoundedYellowButton } from './buttons/coreButtons';
import { PrimaryCUIButton, SecondaryCUIButton } from './buttons/kitButtons';
import { ClickableImageIcon } from './ImageIcon';
import { InstructionList } from './InstructionList';
import { CollapsibleSection } from './rows/CollapsibleSection';
import { GenericBottomSheetRow } from './rows/GenericBottomSheetRow';
import { GenericRowPreference, RowPreference } from './rows/preferenceRows';
import { ToggleViewButton } from './rows/ToggleViewButton';
import { Text } from './text/Text';
import { Popover } from './tips/Popover';

beforeEach(() => initLocalizedResources('en_US'));

const onPress = vi.fn();
const title = 'Milk';

test.each<[string, ReactElement]>([
  ['Add', <PrimaryCUIButton key="" isActive text="+" accessibilityText="Add" onPress={onPress} />],
  ['Skip', <SecondaryCUIButton key="" isActive text="Skip" onPress={onPress} />],
  ['Start', <Button key="" type="Primary" text="Go" font="" accessibilityLabel="Start" onPress={onPress} />],
  ['ENTER', <BlockButton key="" text="ENTER" onPress={onPress} />],
  ['SUBMIT', <FeedbackSubmitButton key="" text="SUBMIT" onPress={onPress} />],
  ['Start your list - Button - Double tap to activate', <FtuxButton key="" text="Start" onPress={onPress} />],
  ['Add Item', <RoundedYellowButton key="" title="Add Item" onPress={onPress} />],
  ['More', <ClickableImageIcon key="" image="SHOW_MORE_ICON" accessibilityLabel="More" onPress={onPress} />],
  ['Milk. 2. Button', <GenericBottomSheetRow key="" title={title} value="2" onPress={onPress} />],
  ['Milk. 3 items. Button', <GenericBottomSheetRow key="" title={title} titleFormatted="3 items" onPress={onPress} />],
  ['Milk for two', <GenericBottomSheetRow key="" title={title} accessibilityLabel="Milk for two" onPress={onPress} />],
  [
    'Group by Categories. Enabled. Tap to toggle.',
    <ToggleViewButton key="" isGroupByCategories onToggleView={onPress} />,
  ],
  [
    'Share. Invite others. Button',
    <RowPreference key="" title="Share" description="Invite others" onPress={onPress} />,
  ],
  [
    'Copy',
    <GenericRowPreference key="" title="" description="" clickable accessibilityLabel="Copy" onPress={onPress} />,
  ],
])('the button "%s" has its accessible name and can be pressed', (name, widget) => {
  onPress.mockClear();
  render(widget);
  fireEvent.click(screen.getByRole('button', { name }));
  expect(onPress).toHaveBeenCalledOnce();
});

test('an inactive button has no button role and no test id', () => {
  render(<PrimaryCUIButton isActive={false} text="Add" testId="add" onPress={onPress} />);
  expect([screen.queryByRole('button'), screen.queryByTestId('add')]).toEqual([null, null]);
});

test('a grayed-out row is marked as disabled and does nothing', () => {
  onPress.mockClear();
  render(
    <GenericRowPreference title="" description="" clickable={false} accessibilityLabel="Turn off" onPress={onPress} />,
  );
  const row = screen.getByRole('button', { name: 'Turn off' });
  fireEvent.click(row);
  expect([row.getAttribute('aria-disabled'), onPress.mock.calls]).toEqual(['true', []]);
});

test('screen readers get instructions as one list', () => {
  render(<InstructionList lists={['Open the app', 'Add milk']} />);
  expect(screen.getAllByRole('listitem').map((row) => row.getAttribute('aria-label'))).toEqual([
    'List Group. 1 of 2. Open the app',
    'List Group. 2 of 2. Add milk',
  ]);
});

test('builds labels with and without role and hint', () => {
  expect(buildAccessibilityLabel(['Milk'], ' ', 'Button', 'Double tap to activate')).toBe(
    'Milk - Button - Double tap to activate',
  );
  expect(buildAccessibilityLabel(['Milk', 'Eggs'], ', ', '')).toBe('Milk, Eggs');
});

test('a section keeps the customer’s choice until `shouldCollapse` changes', () => {
  const section = (shouldCollapse: boolean) => (
    <CollapsibleSection
      shouldCollapse={shouldCollapse}
      titleView={null}
      contentView={<Text>Dairy</Text>}
      expandAccessibilityLabel="Expand"
      collapseAccessibilityLabel="Collapse"
    />
  );
  const { rerender } = render(section(true));
  const isOpen = () => screen.queryByText('Dairy') !== null;
  fireEvent.click(screen.getByRole('button', { name: 'Expand' }));
  rerender(section(true));
  expect(isOpen()).toBe(true);
  rerender(section(false));
  rerender(section(true));
  expect(isOpen()).toBe(false);
});

test('the popover shows the action button only with `onAction`, and never closes itself', () => {
  const calls: string[] = [];
  const popover = (onAction?: () => void) => (
    <Popover
      isVisible
      title="Help"
      message="What it is"
      dismissOrAckText="OK"
      actionText="Shop"
      onAction={onAction}
      onDismiss={() => calls.push('dismissed')}
      dismissModalBeforeAction
      accessibilityInfo={{ closeButtonLabel: 'Close' }}
    />
  );
  const { rerender } = render(popover());
  expect(screen.getAllByRole('button').map((button) => button.textContent?.trim())).toEqual(['×', 'OK']);
  rerender(popover(() => calls.push('acted')));
  for (const name of ['Close', 'OK', 'Shop']) fireEvent.click(screen.getByRole('button', { name }));
  expect(calls).toEqual(['dismissed', 'dismissed', 'dismissed', 'acted']);
  expect(screen.getByText('What it is')).toBeTruthy();
});

test.each([
  ['en_US', '20px', 'normal'],
  ['kn_IN', '26px', '700'],
])('text in %s has the line height and font weight that its script needs', (locale, ...expected) => {
  initLocalizedResources(locale);
  render(<Text style={{ fontFamily: currentTheme().fontFamilyBold, lineHeight: 20 }}>{title}</Text>);
  const { lineHeight, fontWeight } = getComputedStyle(screen.getByText(title));
  expect([lineHeight, fontWeight]).toEqual(expected);
});
