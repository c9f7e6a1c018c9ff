import type { Locator, Page } from '@playwright/test';

type Movement = { dx?: number; dy?: number; holdMs?: number };

/** Drags an element, starting near its left edge. */
export async function drag(from: Locator, movement: Movement): Promise<void> {
  const box = await from.boundingBox();
  if (!box) throw new Error(`${from} is not on the screen`);
  await dragFrom(from.page(), { x: box.x + 10, y: box.y + box.height / 2 }, movement);
}

/**
 * Moves a finger with real touch events. As on a phone, the browser may treat them as scrolling before the screen gets
 * them. The finger rests for `holdMs` first.
 */
export async function dragFrom(page: Page, start: { x: number; y: number }, movement: Movement): Promise<void> {
  const { dx = 0, dy = 0, holdMs = 0 } = movement;
  const session = await page.context().newCDPSession(page);
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [start] });
  await page.waitForTimeout(holdMs);
  for (const share of [0.1, 0.25, 0.5, 0.75, 0.99, 1]) {
    // Pause before lifting the finger: otherwise the page keeps scrolling, and rows see a flick.
    if (share === 1) await page.waitForTimeout(120);
    const touchPoints = [{ x: start.x + share * dx, y: start.y + share * dy }];
    await session.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints });
  }
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  // Wait for the animation to end: no customer starts another drag before.
  await page.waitForTimeout(250);
}
