import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import type { World } from './world';

const SAVE_DELAY_MS = 20;

/** Returns `undefined` if the file is missing or damaged. */
export function loadWorld(file: string): unknown {
  try {
    return JSON.parse(readFileSync(file, 'utf8'));
  } catch {
    return undefined;
  }
}

/**
 * Returns a function that saves the world after a short delay, once for all calls in that time. Renames a finished
 * file, so that a crash can't leave half a world.
 */
export function createSaver(file: string, world: () => World): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const save = () => {
    timer = undefined;
    try {
      mkdirSync(path.dirname(file), { recursive: true });
      writeFileSync(`${file}.new`, JSON.stringify(world()));
      renameSync(`${file}.new`, file);
    } catch (error) {
      console.warn(`Can't save the data of the mock services: ${error}`);
    }
  };
  return () => {
    if (!timer) timer = setTimeout(save, SAVE_DELAY_MS);
  };
}
