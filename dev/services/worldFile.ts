import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { isRecord } from './reading';
import type { World } from './world';

const SAVING_DELAY = 50;

/** Whether a record from outside can serve as a world. It is a developer's own file or request: the outline is enough. */
export function isWorld(value: unknown): value is World {
  if (!isRecord(value) || !isRecord(value.lists)) return false;
  const parts = ['customers', 'tokens', 'people', 'places', 'treatments', 'remoteSettings', 'requests'];
  return (
    parts.every((part) => isRecord(value[part])) &&
    Object.values(value.lists).every((list) => isRecord(list) && isRecord(list.items) && Array.isArray(list.shareables))
  );
}

/** Nothing when there is no file or when it was written by an older version. */
export function loadWorld(file: string): World | undefined {
  try {
    const value: unknown = JSON.parse(readFileSync(file, 'utf8'));
    return isWorld(value) ? value : undefined;
  } catch {
    return undefined;
  }
}

/** Writes soon after the first call, once for all calls until then. The file is always a whole one. */
export function createSaver(file: string, world: () => World): () => void {
  let timer: NodeJS.Timeout | undefined;
  const save = () => {
    timer = undefined;
    mkdirSync(path.dirname(file), { recursive: true });
    writeFileSync(`${file}.new`, JSON.stringify(world()));
    renameSync(`${file}.new`, file);
  };
  return () => {
    if (!timer) timer = setTimeout(save, SAVING_DELAY);
  };
}
