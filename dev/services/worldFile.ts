import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import type { World } from './world';

const SAVE_DELAY_MS = 20;

/** What the file holds; `undefined` when there is none or when it can't be read. */
export function loadWorld(file: string): unknown {
  try {
    return JSON.parse(readFileSync(file, 'utf8'));
  } catch {
    return undefined;
  }
}

/** Writes soon after the first call, once for all calls until then. The file is always a whole one. */
export function createSaver(file: string, world: () => World): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const save = () => {
    timer = undefined;
    try {
      mkdirSync(path.dirname(file), { recursive: true });
      writeFileSync(`${file}.new`, JSON.stringify(world()));
      renameSync(`${file}.new`, file);
    } catch (error) {
      console.warn(`The lists are not kept: ${error}`);
    }
  };
  return () => {
    if (!timer) timer = setTimeout(save, SAVE_DELAY_MS);
  };
}
