import type { Locator } from '@playwright/test';

/**
 * Drags an element with real touch events, starting near its left edge. As on a phone, the browser may treat them as
 * scrolling before the screen gets them. The finger rests for `holdMs` first.
 */
export async function drag(from: Locator, { dx = 0, dy = 0, holdMs = 0 }): Promise<void> {
  const box = await from.boundingBox();
  if (!box) throw new Error(`${from} is not on the screen`);
  const start = { x: box.x + 10, y: box.y + box.height / 2 };
  const session = await from.page().context().newCDPSession(from.page());
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [start] });
  await from.page().waitForTimeout(holdMs);
  for (const share of [0.1, 0.25, 0.5, 0.75, 0.99, 1]) {
    // Pause before lifting the finger: otherwise the page keeps scrolling, and rows see a flick.
    if (share === 1) await from.page().waitForTimeout(120);
    const touchPoints = [{ x: start.x + share * dx, y: start.y + share * dy }];
    await session.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints });
  }
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  // Wait for the animation to end: no customer starts another drag before.
  await from.page().waitForTimeout(250);
}
