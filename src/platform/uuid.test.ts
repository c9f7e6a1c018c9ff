import { expect, test } from 'vitest';
import { uuidV4 } from './uuid';

test.each([
  [0x00, '00000000-0000-4000-8000-000000000000'],
  [0xff, 'ffffffff-ffff-4fff-bfff-ffffffffffff'],
])('sets version and variant, and leaves all other bits random (%i)', (byte, uuid) => {
  expect(uuidV4((count) => new Uint8Array(count).fill(byte))).toBe(uuid);
});
