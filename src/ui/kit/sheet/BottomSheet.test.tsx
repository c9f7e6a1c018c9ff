import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { initLocalizedResources } from '~/resources/current';
import { ModalLayer } from '../ModalLayer';
import { GenericBottomSheetList } from '../rows/GenericBottomSheetList';
import { GenericBottomSheetRow } from '../rows/GenericBottomSheetRow';
import { Text } from '../text/Text';
import { BottomSheet } from './BottomSheet';
import { createBottomSheetManager } from './bottomSheetManager';
import type { SheetContentProps } from './sheetOptions';

beforeEach(() => {
  initLocalizedResources('en_US');
  vi.spyOn(document.documentElement, 'clientHeight', 'get').mockReturnValue(800);
  window.dispatchEvent(new Event('resize'));
});

function renderPage() {
  let now = 1000;
  const manager = createBottomSheetManager({ now: () => now });
  const record = vi.fn();
  render(
    <>
      <Text>The page</Text>
      <BottomSheet
        ref={manager.setBottomSheetRef}
        onHideBottomsheet={manager.onHideBottomsheet}
        onOpened={(ingressType) => record('opened', ingressType)}
        onClosed={() => record('closed')}
        onLoadTopBanner={() => record('top banner')}
        onUnLoadTopBanner={() => record('no top banner')}
      />
    </>,
  );
  return {
    ...manager,
    record,
    advanceTime: () => {
      now += 500;
    },
  };
}

const Menu = ({ onEdit, close, ...sheet }: Partial<SheetContentProps> & { onEdit: () => void }) => (
  <GenericBottomSheetList
    {...sheet}
    title="Whole milk"
    lists={[<GenericBottomSheetRow key="edit" title="Edit" onPress={() => close?.().then(onEdit)} />]}
  />
);

test('shows content, closes it, and then runs the action of the tapped row', async () => {
  const { renderBottomSheet, getTimestampToHideBottomsheet, record, advanceTime } = renderPage();
  const onEdit = vi.fn();
  act(() =>
    renderBottomSheet(<Menu onEdit={onEdit} />, {
      ingressType: 'itemMenu',
      overlayTextContent: 'Hold on',
      onOpen: () => record('open'),
      onClose: () => record('close', screen.queryByText('Whole milk')),
    }),
  );
  screen.getByRole('dialog', { name: 'Whole milk' });
  expect(screen.getByRole('alert').textContent).toBe('Hold on');
  advanceTime();
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Edit. Button' })));
  expect(record.mock.calls).toEqual([
    ['top banner'],
    ['open'],
    ['opened', 'itemMenu'],
    ['no top banner'],
    ['close', null],
    ['closed'],
  ]);
  expect(onEdit).toHaveBeenCalledOnce();
  expect(getTimestampToHideBottomsheet()).toBe(1500);
});

test.each([
  [undefined, 'DONE', 'Done, double tap to dismiss'],
  ['CANCEL', 'CANCEL', 'Cancel, double tap to dismiss'],
  ['DISMISS', 'Dismiss', 'Dismiss, double tap to dismiss'],
  ['CLOSE', 'Close', 'Close. Double tap to dismiss.'],
] as const)('the caption for %s closes the sheet, even if drags are disabled', async (choice, caption, label) => {
  const { renderBottomSheet } = renderPage();
  act(() => renderBottomSheet(<Text>content</Text>, { dismissButtonText: choice, disablePanToClose: true }));
  expect(screen.getAllByLabelText(label)).toHaveLength(2);
  const button = screen.getByRole('button', { name: label });
  expect(button.textContent).toBe(caption);
  await act(async () => fireEvent.click(button));
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('makes the page inert while the sheet is open', async () => {
  const { renderBottomSheet, toggleBottomSheet } = renderPage();
  const page = () => screen.getByText('The page').closest('[inert]');
  act(() => renderBottomSheet(<Text>content</Text>));
  expect(page()).not.toBeNull();
  await act(async () => void toggleBottomSheet());
  expect(page()).toBeNull();
});

function Help() {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Text onPress={() => setIsOpen(true)}>Why?</Text>
      <ModalLayer isVisible={isOpen} onRequestClose={() => setIsOpen(false)}>
        <Text onPress={() => setIsOpen(false)}>Because</Text>
      </ModalLayer>
    </>
  );
}

test('makes all layers inert except the topmost', async () => {
  const { renderBottomSheet } = renderPage();
  const reachable = () =>
    ['The page', 'Why?', 'Because'].filter((text) => screen.queryByText(text)?.closest('[inert]') === null);
  act(() => renderBottomSheet(<Help />));
  expect(reachable()).toEqual(['Why?']);
  fireEvent.click(screen.getByText('Why?'));
  expect(reachable()).toEqual(['Because']);
  fireEvent.click(screen.getByText('Because'));
  expect(reachable()).toEqual(['Why?']);
});
