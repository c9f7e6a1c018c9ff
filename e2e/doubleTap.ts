import type { Locator } from '@playwright/test';

/**
 * Taps an element twice, with 200 ms between on the page's clock: on a busy machine, real time could be too long. Call
 * `page.clock.install()` before the page opens.
 */
export async function doubleTap(target: Locator): Promise<void> {
  // Waits until the element has come to rest and reacts to taps.
  await target.tap({ trial: true });
  const box = await target.boundingBox();
  if (!box) throw new Error(`${target} is not on the screen`);
  const page = target.page();
  const tap = () => page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 1_000));
  await tap();
  // In steps: the browser scrolls in real time, and the page must see where it has got to.
  for (let time = 0; time < 200; time += 20) {
    await page.clock.runFor(20);
    await page.waitForTimeout(50);
  }
  await tap();
  await page.clock.resume();
  // Wait for what the second tap would do.
  await page.waitForTimeout(500);
}
