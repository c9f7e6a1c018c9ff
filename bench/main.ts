/** Measures the operations that customers wait for: `npm run bench`. */
import { readFile } from 'node:fs/promises';
import path from 'node:path';
import { pathToFileURL } from 'node:url';
import { chromium } from '@playwright/test';
import { build } from 'vite';
import { findBrowser } from '../dev/browser';
import type { measureCompletion } from './completion';

// Without this, Redux runs its development checks on every action.
process.env.NODE_ENV = 'production';
const { measureSdk } = await import('./sdk');
console.log('All values depend on the computer: compare them with those before your change.');
console.log('The list SDK, medians of five rounds. The baseline does only the minimal work:');
for (const line of await measureSdk()) console.log(`  ${line}`);

const { measureSections } = await load<typeof import('./sections')>('bench/sections.ts');
const { afterOneChange, fromScratch } = measureSections();
const ratio = Math.round(fromScratch / afterOneChange);
console.log(`Sections after one change among 5,000 items: ${(afterOneChange * 1000).toFixed(0)} µs,`);
console.log(`${ratio} times faster than rebuilding them (${fromScratch.toFixed(1)} ms).`);

const { firstLetter, laterLetters } = await measureCompletionOnSlowCpu();
console.log("The phone's own completion, on a CPU slowed down 4 times:");
console.log(
  `${firstLetter.toFixed(0)} ms for the first letter, at most ${laterLetters.toFixed(1)} ms for each later one.`,
);
process.exit(); // the timers of the measured phones are still running

/** Runs in a browser, because its CPU can be slowed down to that of a cheap phone. */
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

/** Imports a module after bundling it for browsers: it depends on React Native, which Node can't load. */
async function load<Module>(file: string): Promise<Module> {
  return import(pathToFileURL(await compile(file)).href);
}

async function compile(file: string): Promise<string> {
  const outDir = path.resolve('dist/bench');
  await build({
    mode: 'test',
    logLevel: 'error',
    define: { 'process.env.NODE_ENV': '"production"' },
    build: {
      ssr: file,
      outDir,
      emptyOutDir: true,
      minify: false,
      // A single file: the browser loads it from a data URL, which can't import others.
      rolldownOptions: { output: { codeSplitting: false } },
    },
    ssr: { noExternal: true },
  });
  return path.join(outDir, `${path.parse(file).name}.js`);
}
