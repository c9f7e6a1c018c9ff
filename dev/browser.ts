import { existsSync, mkdirSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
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
  if (!installed)
    throw new Error('No Chromium found. Run "npx playwright install --with-deps chromium", or set CHROMIUM.');
  return installed;
}

/**
 * Unpacks the browser next to its package. The package would use the system's temporary folder, and never replaces what
 * an interrupted run, another version or another user has left there.
 */
async function unpackedChromium(): Promise<string> {
  const folder = path.join(import.meta.dirname, '../node_modules/@sparticuz/chromium/unpacked');
  const fontSettings = path.join(folder, 'fonts.conf');
  // This file is written last. If only the others exist, an earlier run was interrupted.
  const isUnpacked = existsSync(fontSettings);
  if (!isUnpacked) rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });

  // The package reads these variables during the import. Because of the first one, it also unpacks the shared libraries
  // that a minimal Linux lacks.
  process.env.AWS_LAMBDA_JS_RUNTIME ??= 'nodejs20.x';
  process.env.FONTCONFIG_PATH ??= folder;
  const { TMPDIR } = process.env;
  process.env.TMPDIR = folder;
  const { default: packed } = await import('@sparticuz/chromium');
  const browser = await packed.executablePath();
  if (TMPDIR === undefined) delete process.env.TMPDIR;
  else process.env.TMPDIR = TMPDIR;

  if (!isUnpacked) writeFileSync(fontSettings, '<fontconfig><dir prefix="relative">fonts</dir></fontconfig>');
  return browser;
}
