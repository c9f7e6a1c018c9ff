// Builds the phone bundles as an app would ship them: with Metro, then compiled by Hermes. Also builds bundles with a
// custom host, in which the checks open features that the chain's app has switched off.
import { execFile } from 'node:child_process';
import { mkdirSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import os from 'node:os';
import path from 'node:path';
import { promisify } from 'node:util';
import { loadConfig, runBuild } from 'metro';

const folder = 'dist/phones';
const compilers: Partial<Record<NodeJS.Platform, string>> = {
  linux: 'linux64-bin/hermesc',
  darwin: 'osx-bin/hermesc',
  win32: 'win64-bin/hermesc.exe',
};

// The first run of Metro fills all cores for half a minute. Let the tests next to it go first: they have timeouts.
os.setPriority(os.constants.priority.PRIORITY_BELOW_NORMAL);
mkdirSync(folder, { recursive: true });
const config = { ...(await loadConfig()), reporter: { update() {} } };
const platforms = ['android', 'ios'];
await Promise.all(platforms.map(bundle));
console.log(`Wrote ${platforms.map((platform) => `${folder}/${platform}.hbc`).join(' and ')}`);
if (readFileSync(`${folder}/ios.hbc`).includes('.example'))
  console.warn('Warning: their URLs end in ".example". Before you ship them, set the real ones: docs/embedding.md');

async function bundle(platform: string): Promise<void> {
  const out = `${folder}/${platform}.js`;
  // Don't minify: Hermes produces smaller bytecode from the original names.
  const options = { platform, dev: false, minify: false };
  await runBuild(config, { ...options, entry: 'index.ts', out });
  await runBuild(config, { ...options, entry: 'dev/phone/customHost.ts', out: `${folder}/${platform}.customHost.js` });
  await promisify(execFile)(hermesc(), ['-w', '-O', '-emit-binary', '-out', `${folder}/${platform}.hbc`, out]);
}

/** Returns the compiler of the installed React Native version: the bytecode must match the app's engine. */
function hermesc(): string {
  const fromReactNative = createRequire(createRequire(import.meta.url).resolve('react-native/package.json'));
  const { platform, arch } = process;
  const compiler = compilers[platform];
  // The compiler for Linux doesn't run on ARM.
  if (!compiler || (platform === 'linux' && arch !== 'x64'))
    throw new Error(`React Native has no Hermes compiler for ${platform} on ${arch}`);
  return path.join(path.dirname(fromReactNative.resolve('hermes-compiler/package.json')), 'hermesc', compiler);
}
