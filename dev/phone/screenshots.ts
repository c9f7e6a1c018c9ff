// Saves screenshots of pages and sheets as phones lay them out: `npx tsx dev/phone/screenshots.ts [scenario …]`.
import { mkdirSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { findBrowser } from '../browser';
import { startPhone } from './phone';
import { scenarios, screens } from './scenarios';
import { toHtml } from './toHtml';

const folder = 'dist/phones/pictures';
/** Empty: all. */
const chosen = process.argv.slice(2);
const unknown = chosen.filter((name) => !Object.hasOwn(scenarios, name));
if (unknown.length > 0)
  throw new Error(`There is no "${unknown.join('", "')}", only: ${Object.keys(scenarios).join('; ')}`);
mkdirSync(folder, { recursive: true });
const browser = await chromium.launch({ executablePath: await findBrowser() });

for (const [scenarioName, { settings, open }] of Object.entries(scenarios)) {
  if (chosen.length > 0 && !chosen.includes(scenarioName)) continue;
  for (const [screenName, screen] of Object.entries(screens))
    for (const platform of ['android', 'ios'] as const) {
      const phone = startPhone({ ...screen, platform }, settings);
      const name = `${scenarioName}, ${screenName}, ${platform}`;
      await open(phone).catch((error: unknown) => console.error(`${name}: ${error}`));
      await phone.waitUntilIdle();
      const { width, height, scale } = phone.renderer.screen;
      const page = await browser.newPage({ viewport: { width: width * scale, height: height * scale } });
      await page.setContent(toHtml(phone.renderer));
      await page.evaluate(() => document.fonts.ready);
      await page.screenshot({ path: `${folder}/${name}.png` });
      await page.close();
    }
}
await browser.close();
console.log(`The pictures are in ${folder}`);
