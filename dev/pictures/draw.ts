/** Draws the pictures anew after a change: `npx tsx dev/pictures/draw.ts`. The screen's code holds them as texts. */
import { readFile, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { chromium } from '@playwright/test';
import { findBrowser } from '../../e2e/browser';
import { coreIcons } from './coreIcons';
import { hostPictures } from './hostPictures';
import { popularItemPictures } from './popularItemPictures';

/**
 * The font goes into the style sheet as base64, so the page needs no server or file access to load
 * it. The file is resolved as a package path, wherever the package is installed.
 */
const face = async (weight: number) => {
  const file = createRequire(import.meta.url).resolve(`@fontsource/figtree/files/figtree-latin-${weight}-normal.woff2`);
  const data = await readFile(file, 'base64');
  return `@font-face { font-family: Figtree; font-weight: ${weight}; src: url(data:font/woff2;base64,${data}) }`;
};
const style = `<style>body { margin: 0 } svg { display: block } ${await face(400)} ${await face(700)}</style>`;

const browser = await chromium.launch({ executablePath: await findBrowser() });
const page = await browser.newPage();
for (const [name, svg] of Object.entries(hostPictures)) {
  await writeFile(`src/host/pictures/${name}.ts`, `// Drawn by dev/pictures.\n${await draw(name, svg, 'png')}`);
}
/**
 * One after another, not with `Promise.all`: all drawings share one page, and each replaces the
 * content of the one before.
 */
const icons = [];
for (const [name, svg] of Object.entries(coreIcons)) icons.push(await draw(name, svg, 'png'));
await writeFile('src/resources/icons.ts', `// Drawn by dev/pictures.\n${icons.join('')}`);
const items = [];
for (const [name, svg] of Object.entries(popularItemPictures)) items.push(await draw(name, svg, 'jpeg'));
await writeFile('src/suggestions/state/popularItemPictures.ts', `// Drawn by dev/pictures.\n${items.join('')}`);
await browser.close();

async function draw(name: string, svg: string, type: 'png' | 'jpeg'): Promise<string> {
  await page.setContent(style + svg);
  // Without this wait, text could be captured before its font is ready.
  await page.evaluate(() => document.fonts.ready);
  const picture = page.locator('svg');
  // PNG keeps clear areas clear, which needs the page's white background left out. JPEG has no
  // transparency, and only there does `quality` apply.
  const data = await (type === 'png'
    ? picture.screenshot({ omitBackground: true })
    : picture.screenshot({ type, quality: 90 }));
  // `name` must be a valid identifier, as it stands in the source of a module.
  return `export const ${name} =\n  'data:image/${type};base64,${data.toString('base64')}';\n`;
}
