import type { RandomBytes } from './ports';

/** A random UUID (version 4). */
export function uuidV4(randomBytes: RandomBytes): string {
  const bytes = Array.from(randomBytes(16), (byte, index) => {
    if (index === 6) return (byte & 0x0f) | 0x40; // the version
    if (index === 8) return (byte & 0x3f) | 0x80; // the variant
    return byte;
  });
  const hex = bytes.map((byte) => byte.toString(16).padStart(2, '0')).join('');
  return hex.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}
