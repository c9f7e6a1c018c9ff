import type { RandomBytes } from './ports';

export const randomBytes: RandomBytes = (count) => crypto.getRandomValues(new Uint8Array(count));
