/** Renders all images. Run `npx tsx dev/images/generate.ts` after a change: the app's code contains them. */
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import path from 'node:path';
import { chromium } from '@playwright/test';
import { findBrowser } from '../browser';
import { createFileHeader, type ImageFile, imageFiles } from './imageFiles';
import { mediaServiceImages } from './mediaServiceImages';
import { shrinkPng } from './shrinkPng';

const mediaFolder = 'dev/services/media';

const face = async (weight: number) => {
  const file = createRequire(import.meta.url).resolve(`@fontsource/figtree/files/figtree-latin-${weight}-normal.woff2`);
  const data = await readFile(file, 'base64');
  return `@font-face { font-family: Figtree; font-weight: ${weight}; src: url(data:font/woff2;base64,${data}) }`;
};
const style = `<style>body { margin: 0 } svg { display: block } ${await face(400)} ${await face(700)}</style>`;

const browser = await chromium.launch({ executablePath: await findBrowser() });
const page = await browser.newPage();
await page.setContent(`${style}<main></main>`);
for (const [file, content] of Object.entries(imageFiles)) {
  const { format, drawings } = content;
  let source = '';
  for (const [name, svg] of Object.entries(drawings)) {
    const data = (await render(svg, format)).toString('base64');
    source += `export const ${name} =\n  'data:image/${format};base64,${data}';\n`;
  }
  await write(file, `${createFileHeader(content, source)}\n${source}`);
}
for (const [folder, drawings] of Object.entries(mediaServiceImages)) {
  for (const [name, svg] of Object.entries(drawings)) {
    await write(`${mediaFolder}/${folder}/${name}.png`, await render(svg, 'png'));
  }
}
await browser.close();

async function render(svg: string, format: ImageFile['format']): Promise<Buffer> {
  await page.locator('main').evaluate((main, drawing) => {
    main.innerHTML = drawing;
    return document.fonts.ready;
  }, svg);
  const image = page.locator('main > svg');
  if (format === 'jpeg') return withoutProfile(await image.screenshot({ type: 'jpeg', quality: 90 }));
  return shrinkPng(await image.screenshot({ omitBackground: true }));
}

/** Removes the browser's color profile. It is as large as a small image, and only states the default. */
function withoutProfile(jpeg: Buffer): Buffer {
  const start = jpeg.indexOf('ffe2', 'hex');
  if (start < 0) return jpeg;
  const end = start + 2 + jpeg.readUInt16BE(start + 2);
  return Buffer.concat([jpeg.subarray(0, start), jpeg.subarray(end)]);
}

async function write(file: string, content: string | Buffer) {
  await mkdir(path.dirname(file), { recursive: true });
  await writeFile(file, content);
}
