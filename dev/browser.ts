import { existsSync } from 'node:fs';
import { chromium } from '@playwright/test';

const commonBrowserPaths = [
  '/usr/bin/chromium',
  '/usr/bin/chromium-browser',
  '/usr/bin/google-chrome',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
  'C:\\Program Files (x86)\\Microsoft\\Edge\\Application\\msedge.exe',
];

/** Returns the path of a Chromium: on x64 Linux the one from node_modules, elsewhere an installed one. */
export async function findBrowser(): Promise<string> {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  if (process.platform === 'linux' && process.arch === 'x64') return unpackedChromium();
  const installed = [chromium.executablePath(), ...commonBrowserPaths].find(existsSync);
  if (!installed) throw new Error('No Chromium found: set the environment variable CHROMIUM to the path of one.');
  return installed;
}

async function unpackedChromium(): Promise<string> {
  // Set this before the import: the package then also unpacks the shared libraries that a minimal Linux lacks.
  process.env.AWS_LAMBDA_JS_RUNTIME ??= 'nodejs20.x';
  const { default: packed } = await import('@sparticuz/chromium');
  return packed.executablePath();
}
