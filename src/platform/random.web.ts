import type { RandomBytes } from './interfaces';

export const randomBytes: RandomBytes = (count) => crypto.getRandomValues(new Uint8Array(count));
