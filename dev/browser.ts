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

/** On x64 Linux the packages bring a Chromium along; elsewhere an installed one serves. */
export async function findBrowser(): Promise<string> {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  if (process.platform === 'linux' && process.arch === 'x64') return unpackedChromium();
  const installed = [chromium.executablePath(), ...commonBrowserPaths].find(existsSync);
  if (!installed) throw new Error('No browser found for the browser tests: set CHROMIUM to the path of a Chromium.');
  return installed;
}

async function unpackedChromium(): Promise<string> {
  // Makes the package bring its shared libraries too, which a bare Linux lacks. It reads this while it loads.
  process.env.AWS_LAMBDA_JS_RUNTIME ??= 'nodejs20.x';
  const { default: packed } = await import('@sparticuz/chromium');
  return packed.executablePath();
}
