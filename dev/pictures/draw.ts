/** Draws the pictures anew after a change: `npx tsx dev/pictures/draw.ts`. The screen's code holds them as texts. */
import { readFile, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { chromium } from '@playwright/test';
import { findBrowser } from '../../e2e/browser';
import { hostPictures } from './hostPictures';

const face = async (weight: number) => {
  const file = createRequire(import.meta.url).resolve(`@fontsource/figtree/files/figtree-latin-${weight}-normal.woff2`);
  const data = await readFile(file, 'base64');
  return `@font-face { font-family: Figtree; font-weight: ${weight}; src: url(data:font/woff2;base64,${data}) }`;
};
const style = `<style>body { margin: 0 } svg { display: block } ${await face(400)} ${await face(700)}</style>`;

const browser = await chromium.launch({ executablePath: await findBrowser() });
const page = await browser.newPage();
for (const [name, svg] of Object.entries(hostPictures)) {
  await page.setContent(style + svg);
  await page.evaluate(() => document.fonts.ready);
  const png = await page.locator('svg').screenshot({ omitBackground: true });
  const text = `export const ${name} =\n  'data:image/png;base64,${png.toString('base64')}';\n`;
  await writeFile(`src/host/pictures/${name}.ts`, `// Drawn by dev/pictures.\n${text}`);
}
await browser.close();
