import { readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import path from 'node:path';

const root = path.join(import.meta.dirname, '..');
const sources = ['src', 'dev/host', 'index.ts', 'vite.config.ts', 'package-lock.json'];

export const pageFolder = path.join(root, 'dist/web');
const stampFile = path.join(pageFolder, '.sources');

/** Builds the page for the browser, unless the last build was made from the very same files. */
export default async function buildPage(): Promise<void> {
  // Taken before the build: what is saved while it runs belongs to the next one.
  const stamp = sources.flatMap(stampsOf).join('\n');
  if (stamp === lastStamp()) return;
  const { build } = await import('vite');
  await build({ configFile: path.join(root, 'vite.config.ts'), logLevel: 'warn' });
  writeFileSync(stampFile, stamp);
}

function stampsOf(name: string): string[] {
  const file = path.join(root, name);
  const stats = statSync(file);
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
