// Takes pictures of pages and sheets as phones lay them out: `tsx dev/phone/look.ts [state …]`, all by default.
import { mkdirSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { findBrowser } from '../../e2e/browser';
import { startPhone } from './phone';
import { pictureOf } from './picture';
import { screens, states } from './states';

const folder = 'dist/phones/pictures';
const chosen = process.argv.slice(2);
mkdirSync(folder, { recursive: true });
const browser = await chromium.launch({ executablePath: await findBrowser() });

for (const [stateName, { settings, open }] of Object.entries(states)) {
  if (chosen.length > 0 && !chosen.includes(stateName)) continue;
  for (const [screenName, screen] of Object.entries(screens))
    for (const platform of ['android', 'ios'] as const) {
      const phone = startPhone({ ...screen, platform }, settings);
      const name = `${stateName}, ${screenName}, ${platform}`;
      await open(phone).catch((error: unknown) => console.error(`${name}: ${error}`));
      await phone.rest();
      const { width, height, scale } = phone.drawing.screen;
      const page = await browser.newPage({ viewport: { width: width * scale, height: height * scale } });
      await page.setContent(pictureOf(phone.drawing));
      await page.evaluate(() => document.fonts.ready);
      await page.screenshot({ path: `${folder}/${name}.png` });
      await page.close();
    }
}
await browser.close();
process.exit(); // the pollers would go on
