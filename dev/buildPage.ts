import { readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import path from 'node:path';

const root = path.join(import.meta.dirname, '..');
const sources = ['src', 'dev', 'index.ts', 'vite.config.ts', 'package-lock.json'];

export const pageFolder = path.join(root, 'dist/web');
const stampFile = path.join(pageFolder, '.sources');
const HOUR = 3_600_000;

/** Builds the browser page, unless no source file has changed since the last build. */
export default async function buildPage(): Promise<void> {
  // Read the stamps first: a file that is saved during the build must trigger the next one.
  const stamp = sources.flatMap(stampsOf).join('\n');
  if (stamp === lastStamp()) return;
  const { build } = await import('vite');
  await build({ configFile: path.join(root, 'vite.config.ts'), logLevel: 'warn' });
  writeFileSync(stampFile, stamp);
  removeOldAssets(path.join(pageFolder, 'assets'));
}

/** Keeps the assets of the last hour: open pages and running tests may still load them. */
function removeOldAssets(folder: string) {
  for (const name of readdirSync(folder)) {
    const file = path.join(folder, name);
    if (statSync(file).mtimeMs < Date.now() - HOUR) rmSync(file, { force: true });
  }
}

function stampsOf(name: string): string[] {
  const file = path.join(root, name);
  const stats = statSync(file, { throwIfNoEntry: false });
  if (!stats) return []; // a temporary file of an editor
  if (stats.isDirectory()) return readdirSync(file).flatMap((entry) => stampsOf(path.join(name, entry)));
  return [`${name} ${stats.mtimeMs} ${stats.size}`];
}

function lastStamp(): string | undefined {
  try {
    return readFileSync(stampFile, 'utf8');
  } catch {
    return undefined;
  }
}
