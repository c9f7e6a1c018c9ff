import type { RandomBytes } from './interfaces';

const hex = Array.from({ length: 256 }, (_, byte) => byte.toString(16).padStart(2, '0'));
const groupEnds: readonly number[] = [3, 5, 7, 9];

/** Returns a random UUID (version 4). */
export function uuidV4(randomBytes: RandomBytes): string {
  let text = '';
  randomBytes(16).forEach((byte, index) => {
    text += hex[mark(byte, index)];
    if (groupEnds.includes(index)) text += '-';
  });
  return text;
}

function mark(byte: number, index: number): number {
  if (index === 6) return (byte & 0x0f) | 0x40; // the version
  if (index === 8) return (byte & 0x3f) | 0x80; // the variant
  return byte;
}
