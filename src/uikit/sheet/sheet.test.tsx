import { assert, expect, test } from 'vitest';
import { createSheet, type SheetState } from './sheet';

/** A sheet whose movements end when the test says so, and a note of everything that it tells. */
function aSheet({ textSize = 1 } = {}) {
  const told: string[] = [];
  let state: SheetState | undefined;
  let moving: { to: number; onEnd(isUndisturbed: boolean): void } | undefined;

  function end(isUndisturbed: boolean) {
    const ended = moving;
    moving = undefined;
    ended?.onEnd(isUndisturbed);
  }
  const sheet = createSheet(
    {
      draw(next, onDrawn) {
        state = next;
        onDrawn?.();
      },
      motion: {
        glide(to, onEnd) {
          end(false);
          moving = { to, onEnd };
        },
        spring: (to) => told.push(`springs to ${to}`),
        jump: (to) => told.push(`at ${to}`),
        stop: () => end(false),
      },
      timers: { set: () => undefined, clear: () => undefined },
      textSize: () => textSize,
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
    arrive: () => end(true),
    tell: (name: string) => () => told.push(name),
    /** The `close` that the content now in the sheet was given. */
    given: () => state?.close ?? assert.fail(),
    /** What has been told since the last look. */
    told: () => told.splice(0),
    shows: () => state?.isShown && [state.content?.props, state.heights.steady, state.isScrollEnabled],
  };
}

test('opens, is replaced without closing, and closes once', async () => {
  const { sheet, open, arrive, told, shows, tell } = aSheet();
  open('lists');
  arrive();
  open('menu', 0.3);
  arrive();
  expect(shows()).toEqual([{ title: 'menu' }, 300, false]);
  expect(told()).toEqual(['opened by lists', 'opened by menu']);

  const both = Promise.all([
    sheet.hideBottomSheet().then(tell('first')),
    sheet.toggleVisibility().then(tell('second')),
  ]);
  arrive();
  await both;
  expect(shows()).toBe(false);
  expect(told()).toEqual(['hides', 'menu is gone', 'closed', 'first', 'second']);
});

test('a toggle shows the last content again, from its top and without another opening', async () => {
  const { sheet, open, arrive, told, shows } = aSheet();
  open('lists');
  arrive();
  sheet.enableBottomSheetSwipe(true);
  void sheet.hideBottomSheet();
  arrive();
  told();
  const shown = sheet.toggleVisibility();
  arrive();
  await shown;
  expect(shows()).toEqual([{ title: 'lists' }, 500, false]);
  expect(told()).toEqual([]);
  sheet.release(-1);
  arrive();
  expect(sheet.takesDrag({ dx: 0, dy: 50 })).toBe(true);
});

test('an opening that meets a hide ends it early and stays', async () => {
  const { sheet, open, arrive, told, shows, tell } = aSheet();
  open('lists');
  arrive();
  sheet.release(-50);
  arrive();
  const hidden = sheet.hideBottomSheet().then(tell('action'));
  told();
  open('menu', 0.3);
  await hidden;
  arrive();
  expect(shows()).toEqual([{ title: 'menu' }, 300, false]);
  expect(told()).toEqual(['lists is gone', 'closed', 'opened by menu', 'action']);
});

test('content closes only itself, and what waits for it goes on', async () => {
  const { sheet, open, arrive, told, shows, given } = aSheet();
  open('lists');
  arrive();
  const closeLists = given();
  open('menu');
  arrive();
  told();
  await closeLists();
  expect(shows()).toEqual([{ title: 'menu' }, 500, false]);

  const closeMenu = given();
  const closing = closeMenu();
  // A keyboard that goes with the sheet asks for another height.
  await sheet.resizeBottomSheet(0.7);
  arrive();
  await closing;
  expect([shows(), told()]).toEqual([false, ['hides', 'menu is gone', 'closed']]);
  await closeMenu();
  expect([shows(), told()]).toEqual([false, []]);
});

test('dragged up, the content may scroll; dragged back down, it may not; once more closes the sheet', () => {
  const { sheet, open, arrive, told, shows } = aSheet();
  open('lists');
  arrive();
  sheet.drag(-100);
  sheet.release(-100);
  arrive();
  expect(shows()).toEqual([{ title: 'lists' }, 800, true]);
  sheet.enableBottomSheetSwipe(true);
  expect(sheet.takesDrag({ dx: 0, dy: 50 })).toBe(false);
  sheet.enableBottomSheetSwipe(false);
  expect(sheet.takesDrag({ dx: 0, dy: 50 })).toBe(true);
  sheet.release(101);
  arrive();
  expect(shows()).toEqual([{ title: 'lists' }, 500, false]);
  sheet.release(100);
  expect(told()).toEqual(['opened by lists', 'at 600', 'springs to 500']);
  sheet.release(101);
  arrive();
  expect(told()).toEqual(['hides', 'lists is gone', 'closed']);
});

test('what cannot be dragged further up scrolls at once', async () => {
  const { sheet, open, arrive, shows } = aSheet();
  open('menu', 0.5, 0.5);
  arrive();
  expect(shows()).toEqual([{ title: 'menu' }, 500, true]);
  open('question', 0.2, 0.9);
  arrive();
  const resized = sheet.resizeBottomSheet(0.7);
  arrive();
  await resized;
  expect(shows()).toEqual([{ title: 'question' }, 700, true]);
});

test('a sheet that may not be dragged stays where it is', () => {
  const { sheet, told } = aSheet();
  sheet.renderBottomSheet(<i />, { disablePanToClose: true });
  told();
  sheet.drag(50);
  sheet.release(200);
  expect([sheet.canBeDragged(), sheet.takesDrag({ dx: 0, dy: 50 }), told()]).toEqual([false, false, []]);
});

test('the sheet keeps its share of a window that changes, and takes more of a low one and for larger texts', () => {
  const { sheet, open, arrive, shows } = aSheet({ textSize: 1.21 });
  open('menu', 0.5);
  arrive();
  expect(shows()).toEqual([{ title: 'menu' }, 665.5, false]);
  sheet.fitWindow(600);
  expect(shows()).toEqual([{ title: 'menu' }, 399.3, false]);
  sheet.fitWindow(500);
  expect(shows()).toEqual([{ title: 'menu' }, 0.6655 * 568, false]);
  open('lists', 0.8);
  arrive();
  expect(shows()).toEqual([{ title: 'lists' }, 450, true]);
});
