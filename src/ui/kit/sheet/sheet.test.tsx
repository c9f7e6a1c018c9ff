import { assert, expect, test } from 'vitest';
import { createSheet, type SheetState } from './sheet';

/** A sheet whose movements end when the test says so, and a note of everything that it tells. */
function createTestSheet({ textSizeFactor = 1 } = {}) {
  const told: string[] = [];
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
        spring: (to) => told.push(`springs to ${to}`),
        jump: (to) => told.push(`at ${to}`),
        stop: () => end(false),
      },
      timers: { set: () => undefined, clear: () => undefined },
      textSizeFactor: () => textSizeFactor,
      listeners: () => ({
        onHideBottomsheet: () => told.push('hides'),
        onOpened: (ingressType) => told.push(`opened by ${ingressType}`),
        onClosed: () => told.push('closed'),
      }),
    },
    1000,
  );
  const open = (name: string, initialPosition = 0.5, finalPosition = 0.8) =>
    sheet.renderBottomSheet(<i title={name} />, {
      initialPosition,
      finalPosition,
      ingressType: name,
      onClose: () => told.push(`${name} is gone`),
    });
  return {
    sheet,
    open,
    finishMotion: () => end(true),
    tell: (name: string) => () => told.push(name),
    /** The `close` that the content now in the sheet was given. */
    given: () => state?.close ?? assert.fail(),
    /** What has been told since the last look. */
    told: () => told.splice(0),
    shows: () => state?.isShown && [state.content?.props, state.heights.settled, state.isScrollEnabled],
  };
}

test('opens, is replaced without closing, and closes once', async () => {
  const { sheet, open, finishMotion, told, shows, tell } = createTestSheet();
  open('lists');
  finishMotion();
  open('menu', 0.3);
  finishMotion();
  expect(shows()).toEqual([{ title: 'menu' }, 300, false]);
  expect(told()).toEqual(['opened by lists', 'opened by menu']);

  const both = Promise.all([
    sheet.hideBottomSheet().then(tell('first')),
    sheet.toggleVisibility().then(tell('second')),
  ]);
  finishMotion();
  await both;
  expect(shows()).toBe(false);
  expect(told()).toEqual(['hides', 'menu is gone', 'closed', 'first', 'second']);
});

test('a toggle shows the last content again, from its top and without another opening', async () => {
  const { sheet, open, finishMotion, told, shows } = createTestSheet();
  open('lists');
  finishMotion();
  sheet.enableBottomSheetSwipe(true);
  void sheet.hideBottomSheet();
  finishMotion();
  told();
  const shown = sheet.toggleVisibility();
  finishMotion();
  await shown;
  expect(shows()).toEqual([{ title: 'lists' }, 500, false]);
  expect(told()).toEqual([]);
  sheet.release(-1);
  finishMotion();
  expect(sheet.shouldCaptureDrag({ dx: 0, dy: 50 })).toBe(true);
});

test('an opening that meets a hide ends it early and stays', async () => {
  const { sheet, open, finishMotion, told, shows, tell } = createTestSheet();
  open('lists');
  finishMotion();
  sheet.release(-50);
  finishMotion();
  const hidden = sheet.hideBottomSheet().then(tell('action'));
  told();
  open('menu', 0.3);
  await hidden;
  finishMotion();
  expect(shows()).toEqual([{ title: 'menu' }, 300, false]);
  expect(told()).toEqual(['lists is gone', 'closed', 'opened by menu', 'action']);
});

test('content closes only itself, and what waits for it goes on', async () => {
  const { sheet, open, finishMotion, told, shows, given } = createTestSheet();
  open('lists');
  finishMotion();
  const closeLists = given();
  open('menu');
  finishMotion();
  told();
  await closeLists();
  expect(shows()).toEqual([{ title: 'menu' }, 500, false]);

  const closeMenu = given();
  const closing = closeMenu();
  // A keyboard that goes with the sheet asks for another height.
  await sheet.resizeBottomSheet(0.7);
  finishMotion();
  await closing;
  expect([shows(), told()]).toEqual([false, ['hides', 'menu is gone', 'closed']]);
  await closeMenu();
  expect([shows(), told()]).toEqual([false, []]);
});

test('dragged up, the content may scroll; dragged back down, it may not; once more closes the sheet', () => {
  const { sheet, open, finishMotion, told, shows } = createTestSheet();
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
  expect(told()).toEqual(['opened by lists', 'at 600', 'springs to 500']);
  sheet.release(101);
  finishMotion();
  expect(told()).toEqual(['hides', 'lists is gone', 'closed']);
});

test('what cannot be dragged further up scrolls at once', async () => {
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

test('a sheet that may not be dragged stays where it is', () => {
  const { sheet, told } = createTestSheet();
  sheet.renderBottomSheet(<i />, { disablePanToClose: true });
  told();
  sheet.drag(50);
  sheet.release(200);
  expect([sheet.canBeDragged(), sheet.shouldCaptureDrag({ dx: 0, dy: 50 }), told()]).toEqual([false, false, []]);
});

test('the sheet keeps its share of a window that changes, and takes more of a low one and for larger texts', () => {
  const { sheet, open, finishMotion, shows } = createTestSheet({ textSizeFactor: 1.21 });
  open('menu', 0.5);
  finishMotion();
  expect(shows()).toEqual([{ title: 'menu' }, 665.5, false]);
  sheet.fitWindow(600);
  expect(shows()).toEqual([{ title: 'menu' }, 399.3, false]);
  sheet.fitWindow(500);
  expect(shows()).toEqual([{ title: 'menu' }, 0.6655 * 568, false]);
  open('lists', 0.8);
  finishMotion();
  expect(shows()).toEqual([{ title: 'lists' }, 450, true]);
});
