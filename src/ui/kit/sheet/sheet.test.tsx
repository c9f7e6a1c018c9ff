import { assert, expect, test } from 'vitest';
import { createSheet, type SheetState } from './sheet';

/** A sheet with a log of its callbacks. Each animation runs until the test ends it. */
function createTestSheet({ textSizeFactor = 1 } = {}) {
  const log: string[] = [];
  let state: SheetState | undefined;
  let moving: { to: number; onEnd(hasFinished: boolean): void } | undefined;

  function end(hasFinished: boolean) {
    const ended = moving;
    moving = undefined;
    ended?.onEnd(hasFinished);
  }
  const sheet = createSheet(
    {
      render(next, onRendered) {
        state = next;
        onRendered?.();
      },
      motion: {
        transition(to, onEnd) {
          end(false);
          moving = { to, onEnd };
        },
        spring: (to) => log.push(`springs to ${to}`),
        jump: (to) => log.push(`at ${to}`),
        stop: () => end(false),
      },
      timers: { set() {}, clear() {} },
      textSizeFactor: () => textSizeFactor,
      beforeResize() {},
      listeners: () => ({
        onHideBottomsheet: () => log.push('hides'),
        onOpened: (ingressType) => log.push(`opened by ${ingressType}`),
        onClosed: () => log.push('closed'),
      }),
    },
    1000,
  );
  const open = (name: string, initialPosition = 0.5, finalPosition = 0.8) =>
    sheet.renderBottomSheet(<i title={name} />, {
      initialPosition,
      finalPosition,
      ingressType: name,
      onClose: () => log.push(`${name} closed`),
    });
  return {
    sheet,
    open,
    finishMotion: () => end(true),
    logger: (name: string) => () => log.push(name),
    /** The `close` passed to the current content. */
    currentClose: () => state?.close ?? assert.fail(),
    /** Returns and clears the log. */
    takeLog: () => log.splice(0),
    areTouchesIgnored: () => state?.areTouchesIgnored,
    shows: () => state?.isShown && [state.content?.props, state.heights.settled, state.isScrollEnabled],
  };
}

test('opens, replaces its content without closing, and closes once', async () => {
  const { sheet, open, finishMotion, takeLog, shows, logger } = createTestSheet();
  open('lists');
  finishMotion();
  open('menu', 0.3);
  finishMotion();
  expect(shows()).toEqual([{ title: 'menu' }, 300, false]);
  expect(takeLog()).toEqual(['opened by lists', 'opened by menu']);

  const both = Promise.all([
    sheet.hideBottomSheet().then(logger('first')),
    sheet.toggleVisibility().then(logger('second')),
  ]);
  finishMotion();
  await both;
  expect(shows()).toBe(false);
  expect(takeLog()).toEqual(['hides', 'menu closed', 'closed', 'first', 'second']);
});

test('a toggle shows the last content again, scrolled to its top, without an opening event', async () => {
  const { sheet, open, finishMotion, takeLog, shows } = createTestSheet();
  open('lists');
  finishMotion();
  sheet.enableBottomSheetSwipe(true);
  void sheet.hideBottomSheet();
  finishMotion();
  takeLog();
  const shown = sheet.toggleVisibility();
  finishMotion();
  await shown;
  expect(shows()).toEqual([{ title: 'lists' }, 500, false]);
  expect(takeLog()).toEqual([]);
  sheet.release(-1);
  finishMotion();
  expect(sheet.shouldCaptureDrag({ dx: 0, dy: 50 })).toBe(true);
});

test('opening the sheet while it closes keeps it open', async () => {
  const { sheet, open, finishMotion, takeLog, shows, logger } = createTestSheet();
  open('lists');
  finishMotion();
  sheet.release(-50);
  finishMotion();
  const hidden = sheet.hideBottomSheet().then(logger('action'));
  takeLog();
  open('menu', 0.3);
  await hidden;
  finishMotion();
  expect(shows()).toEqual([{ title: 'menu' }, 300, false]);
  expect(takeLog()).toEqual(['lists closed', 'closed', 'opened by menu', 'action']);
});

test('the `close` of replaced content does nothing, and pending closes still settle', async () => {
  const { sheet, open, finishMotion, takeLog, shows, currentClose } = createTestSheet();
  open('lists');
  finishMotion();
  const closeLists = currentClose();
  open('menu');
  finishMotion();
  takeLog();
  await closeLists();
  expect(shows()).toEqual([{ title: 'menu' }, 500, false]);

  const closeMenu = currentClose();
  const closing = closeMenu();
  // As when the keyboard closes together with the sheet.
  await sheet.resizeBottomSheet(0.7);
  finishMotion();
  await closing;
  expect([shows(), takeLog()]).toEqual([false, ['hides', 'menu closed', 'closed']]);
  await closeMenu();
  expect([shows(), takeLog()]).toEqual([false, []]);
});

test('ignores touches while it opens or closes, also if closing interrupts the opening', () => {
  const { sheet, open, finishMotion, areTouchesIgnored } = createTestSheet();
  for (const content of ['menu', 'categories']) {
    open(content);
    expect(areTouchesIgnored()).toBe(true);
    finishMotion();
    expect(areTouchesIgnored()).toBe(false);
  }
  open('lists');
  void sheet.hideBottomSheet();
  expect(areTouchesIgnored()).toBe(true);
});

test('dragging up enables scrolling, dragging down disables it, and dragging down again closes the sheet', () => {
  const { sheet, open, finishMotion, takeLog, shows } = createTestSheet();
  open('lists');
  finishMotion();
  sheet.drag(-100);
  sheet.release(-100);
  finishMotion();
  expect(shows()).toEqual([{ title: 'lists' }, 800, true]);
  sheet.enableBottomSheetSwipe(true);
  expect(sheet.shouldCaptureDrag({ dx: 0, dy: 50 })).toBe(false);
  sheet.enableBottomSheetSwipe(false);
  expect(sheet.shouldCaptureDrag({ dx: 0, dy: 50 })).toBe(true);
  sheet.release(101);
  finishMotion();
  expect(shows()).toEqual([{ title: 'lists' }, 500, false]);
  sheet.release(100);
  expect(takeLog()).toEqual(['opened by lists', 'at 600', 'springs to 500']);
  sheet.release(101);
  finishMotion();
  expect(takeLog()).toEqual(['hides', 'lists closed', 'closed']);
});

test('enables scrolling at once if the sheet opens at its maximum height', async () => {
  const { sheet, open, finishMotion, shows } = createTestSheet();
  open('menu', 0.5, 0.5);
  finishMotion();
  expect(shows()).toEqual([{ title: 'menu' }, 500, true]);
  open('question', 0.2, 0.9);
  finishMotion();
  const resized = sheet.resizeBottomSheet(0.7);
  finishMotion();
  await resized;
  expect(shows()).toEqual([{ title: 'question' }, 700, true]);
});

test('ignores drags with `disablePanToClose`', () => {
  const { sheet, takeLog } = createTestSheet();
  sheet.renderBottomSheet(<i />, { disablePanToClose: true });
  takeLog();
  sheet.drag(50);
  sheet.release(200);
  expect([sheet.canBeDragged(), sheet.shouldCaptureDrag({ dx: 0, dy: 50 }), takeLog()]).toEqual([false, false, []]);
});

test('keeps its fraction of a resized window, and grows for low windows and large text up to the button above', () => {
  const { sheet, open, finishMotion, shows } = createTestSheet({ textSizeFactor: 1.21 });
  open('menu', 0.5);
  finishMotion();
  expect(shows()).toEqual([{ title: 'menu' }, 665.5, false]);
  sheet.fitWindow(600);
  expect(shows()).toEqual([{ title: 'menu' }, 399.3, false]);
  sheet.fitWindow(500);
  expect(shows()).toEqual([{ title: 'menu' }, 0.6655 * 568, false]);
  sheet.fitWindow(320);
  expect(shows()).toEqual([{ title: 'menu' }, 250, true]);
  sheet.fitWindow(600);
  expect(shows()).toEqual([{ title: 'menu' }, 399.3, false]);
  sheet.fitWindow(320);
  open('lists');
  finishMotion();
  expect(shows()).toEqual([{ title: 'lists' }, 250, true]);
});
