import type { Locator } from '@playwright/test';

/**
 * Drags with a real touch, from near the start of an element: a browser may take a drag for its own scrolling before the
 * screen hears of it. `hold`: the finger rests for so many milliseconds first.
 */
export async function drag(from: Locator, { dx = 0, dy = 0, hold = 0 }): Promise<void> {
  const box = await from.boundingBox();
  if (!box) throw new Error(`${from} is not on the screen`);
  const start = { x: box.x + 10, y: box.y + box.height / 2 };
  const finger = await from.page().context().newCDPSession(from.page());
  await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [start] });
  await from.page().waitForTimeout(hold);
  for (const share of [0.1, 0.25, 0.5, 0.75, 0.99, 1]) {
    // It comes to rest before it is lifted: otherwise the page rolls on, and rows take the drag for a flick.
    if (share === 1) await from.page().waitForTimeout(120);
    const touchPoints = [{ x: start.x + share * dx, y: start.y + share * dy }];
    await finger.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints });
  }
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  // Nobody touches down again before what was moved has found its place.
  await from.page().waitForTimeout(250);
}
