/** Measures what customers wait for: `npx tsx bench/main.ts`. */
import path from 'node:path';
import { pathToFileURL } from 'node:url';
import { build } from 'vite';

const { measureSections } = await load<typeof import('./sections')>('bench/sections.ts');
const { afterOneChange, anew } = measureSections();
const ratio = Math.round(anew / afterOneChange);
console.log(`Sections after one change among 5,000 items: ${(afterOneChange * 1000).toFixed(0)} µs,`);
console.log(`${ratio} times faster than making them anew (${anew.toFixed(1)} ms).`);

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
