/** Measures what customers wait for: `npm run bench`. */
import path from 'node:path';
import { pathToFileURL } from 'node:url';
import { build } from 'vite';

// Redux checks every action and state while it is not told so.
process.env.NODE_ENV = 'production';
const { measureSdk } = await import('./sdk');
console.log('The list SDK, medians of five rounds (in brackets what to reach):');
for (const line of await measureSdk()) console.log(`  ${line}`);

const { measureSections } = await load<typeof import('./sections')>('bench/sections.ts');
const { afterOneChange, anew } = measureSections();
const ratio = Math.round(anew / afterOneChange);
console.log(`Sections after one change among 5,000 items: ${(afterOneChange * 1000).toFixed(0)} µs,`);
console.log(`${ratio} times faster than making them anew (${anew.toFixed(1)} ms).`);
process.exit(); // the phones' timers would go on

/** The screen's code imports React Native, which Node cannot read: it goes through the browser's build, as shipped. */
async function load<Module>(file: string): Promise<Module> {
  const outDir = path.resolve('dist/bench');
  await build({
    mode: 'test',
    logLevel: 'error',
    define: { 'process.env.NODE_ENV': '"production"' },
    build: { ssr: file, outDir, emptyOutDir: true, minify: false },
    ssr: { noExternal: true },
  });
  return import(pathToFileURL(path.join(outDir, `${path.parse(file).name}.js`)).href);
}
