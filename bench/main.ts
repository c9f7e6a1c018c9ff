/** Measures what customers wait for: `npm run bench`. */
import { readFile } from 'node:fs/promises';
import path from 'node:path';
import { pathToFileURL } from 'node:url';
import { chromium } from '@playwright/test';
import { build } from 'vite';
import { findBrowser } from '../dev/browser';
import type { measureCompletion } from './completion';

// Redux checks every action and state while it is not told so.
process.env.NODE_ENV = 'production';
const { measureSdk } = await import('./sdk');
console.log('The list SDK, medians of five rounds (in brackets what to reach):');
for (const line of await measureSdk()) console.log(`  ${line}`);

const { measureSections } = await load<typeof import('./sections')>('bench/sections.ts');
const { afterOneChange, fromScratch } = measureSections();
const ratio = Math.round(fromScratch / afterOneChange);
console.log(`Sections after one change among 5,000 items: ${(afterOneChange * 1000).toFixed(0)} µs,`);
console.log(`${ratio} times faster than making them anew (${fromScratch.toFixed(1)} ms).`);

const { firstLetter, laterLetters } = await measureCompletionOnSlowCpu();
console.log('Completion by the phone itself, on a CPU slowed four times:');
console.log(
  `${firstLetter.toFixed(0)} ms for the first letter, and ${laterLetters.toFixed(1)} ms at most for each further one.`,
);
process.exit(); // the phones' timers would go on

/** In a browser, whose CPU can be slowed to that of a cheap phone. */
async function measureCompletionOnSlowCpu(): Promise<Awaited<ReturnType<typeof measureCompletion>>> {
  const code = await readFile(await compile('bench/completion.ts'), 'utf8');
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  const page = await browser.newPage();
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const module = `data:text/javascript;base64,${Buffer.from(code).toString('base64')}`;
  const times = await page.evaluate(async (address) => (await import(address)).measureCompletion(), module);
  await browser.close();
  return times;
}

/** The screen's code imports React Native, which Node cannot read: it goes through the browser's build, as shipped. */
async function load<Module>(file: string): Promise<Module> {
  return import(pathToFileURL(await compile(file)).href);
}

async function compile(file: string): Promise<string> {
  const outDir = path.resolve('dist/bench');
  await build({
    mode: 'test',
    logLevel: 'error',
    define: { 'process.env.NODE_ENV': '"production"' },
    build: { ssr: file, outDir, emptyOutDir: true, minify: false },
    ssr: { noExternal: true },
  });
  return path.join(outDir, `${path.parse(file).name}.js`);
}
