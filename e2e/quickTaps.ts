import { expect, type Locator, type Page } from '@playwright/test';

type Point = { x: number; y: number };
type Pointer = 'finger' | 'mouse';

/** Taps an element twice, like `doubleTapAt`. */
export async function doubleTap(target: Locator, pointer?: Pointer): Promise<void> {
  // Waits until the element has stopped moving and reacts to taps.
  await target.tap({ trial: true });
  await doubleTapAt(target.page(), await centerOf(target), pointer);
}

export async function centerOf(target: Locator): Promise<Point> {
  const box = await target.boundingBox();
  if (!box) throw new Error(`${target} is not on the screen`);
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/**
 * Taps like a finger, which touches for 50 ms: the screen treats Playwright's own taps as those of a test tool. The page
 * must have Playwright's clock, which also sets the times of events.
 */
export async function tapAt(page: Page, point: Point): Promise<void> {
  const session = await page.context().newCDPSession(page);
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [point] });
  await page.clock.runFor(50);
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

/**
 * Taps twice, with 300 ms between on the page's clock: on a busy machine, real time could be too long. Call
 * `page.clock.install()` before the page opens.
 */
export async function doubleTapAt(page: Page, point: Point, pointer: Pointer = 'finger'): Promise<void> {
  if (pointer === 'mouse') await moveMouse(page, point);
  async function tap(clickCount: number) {
    if (pointer === 'finger') return tapAt(page, point);
    await page.mouse.down({ clickCount });
    await page.mouse.up({ clickCount });
  }
  await stopClock(page);
  await tap(1);
  // In steps: the browser scrolls in real time, and the page must see where it has got to.
  for (let time = 0; time < 300; time += 20) {
    await page.clock.runFor(20);
    await page.waitForTimeout(50);
  }
  await tap(2);
  await page.clock.resume();
  // Wait for what the second tap would do.
  await page.waitForTimeout(500);
}

/** Moves the mouse like a hand. After a single step, a click would always count for the control itself. */
export async function moveMouse({ mouse }: Page, { x, y }: Point): Promise<void> {
  await mouse.move(x, y + 100);
  await mouse.move(x, y, { steps: 10 });
}

/** Taps the place of an element just after `move` has moved it: customers aim before they see the move. */
export async function tapAfterMove(target: Locator, move: () => Promise<void>): Promise<void> {
  const page = target.page();
  await target.tap({ trial: true });
  // Until then, a tap would count for what was there before the target.
  await page.waitForTimeout(300);
  const { x, y } = await centerOf(target);
  // Stop the page's clock: then the tap comes in time, even on a busy machine.
  await page.clock.setFixedTime(Date.now());
  await move();
  await tapAt(page, { x, y });
  await page.clock.setSystemTime(Date.now());
}

/** Call `page.clock.install()` before the page opens. */
export async function stopClock(page: Page): Promise<void> {
  const stop = async () => page.clock.pauseAt(await page.evaluate(() => Date.now() + 1_000));
  try {
    await stop();
  } catch (error) {
    // On a busy machine, this time is past when the browser gets it. The clock has stopped all the same: set it again.
    if (!String(error).includes('to the past')) throw error;
    await stop();
  }
}

/**
 * Taps the place of an element as soon as an animation has moved it by `distance` points. Call `stopClock` first: this
 * function runs the clock slowly until then.
 */
export async function tapWhileMoving(target: Locator, startMove: () => Promise<void>, distance: number): Promise<void> {
  const page = target.page();
  const { x, y } = await centerOf(target);
  await startMove();
  const runClock = async () => {
    await page.clock.runFor(10);
    return Math.abs((await centerOf(target)).y - y);
  };
  await expect.poll(runClock, { intervals: [50] }).toBeGreaterThan(distance);
  // Until the browser has painted the move, a touch still hits the old place.
  await page.waitForTimeout(100);
  await tapAt(page, { x, y });
  await page.clock.resume();
}
