/*
 * Checks the generated files without drawing anything. The first test recomputes each header from
 * the drawings and the rest of the file, and collects all mismatches before it fails. The second
 * decodes the images of the chain's app and reads their sizes.
 */
import { readFile } from 'node:fs/promises';
import { expect, test } from 'vitest';
import { createFileHeader, imageFiles } from './imageFiles';

test('all images match their drawings. If not, run `npx tsx dev/images/generate.ts`', async () => {
  const outdated: string[] = [];
  for (const [file, content] of Object.entries(imageFiles)) {
    const text = await readFile(file, 'utf8');
    const end = text.indexOf('\n');
    if (text.slice(0, end) !== createFileHeader(content, text.slice(end + 1))) outdated.push(file);
  }
  expect(outdated).toEqual([]);
});

test.each([
  [['hillsAtDusk', 'hillsAtDawn'], 750, 1334],
  [['phoneWithList'], 446, 904],
  [['tapIt', 'typeIt', 'sayIt'], 180, 180],
  [['logo'], 362, 94],
  [['caret'], 14, 22],
  [['plus'], 28, 28],
  [['tickedBox', 'emptyBox'], 38, 38],
  [['bin'], 46, 46],
  [['basketWithPlus'], 76, 76],
  [['shareOnIos'], 34, 46],
  [['shareElsewhere'], 48, 48],
])("the chain's app has %j in %i × %i pixels", async (names, width, height) => {
  for (const name of names) {
    const text = await readFile(`src/host/imageData/${name}.ts`, 'utf8');
    // The width is at byte 16 and the height at byte 20, after the signature (8 bytes) and the
    // length and name of the first chunk (4 each).
    const png = Buffer.from(text.split('base64,')[1] ?? '', 'base64');
    expect([png.readUInt32BE(16), png.readUInt32BE(20)]).toEqual([width, height]);
  }
});
