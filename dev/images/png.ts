/** Reads the browser's screenshots, and writes images with a palette and no metadata. */
import { crc32, deflateSync, inflateSync } from 'node:zlib';

/** Each pixel has four bytes: red, green, blue and alpha. */
export type Bitmap = { width: number; height: number; pixels: Buffer };

type Filter = 0 | 1 | 2 | 3 | 4;

/**
 * In latin1, \x89 stays a single byte. UTF-8 would turn it into two.
 */
const signature = Buffer.from('\x89PNG\r\n\x1a\n', 'latin1');
const paletteType = 3;
const alphaType = 6;

/** Reads only the format that browsers write: 8 bits per channel, not interlaced. */
export function readPng(file: Buffer): Bitmap {
  // Lists, because the image data may be split into several IDAT chunks, which form one compressed
  // stream only when joined.
  const chunks: Record<string, Buffer[]> = {};
  for (let offset = signature.length; offset < file.length; ) {
    const length = file.readUInt32BE(offset);
    const name = file.toString('latin1', offset + 4, offset + 8);
    chunks[name] = [...(chunks[name] ?? []), file.subarray(offset + 8, offset + 8 + length)];
    // The 12 bytes are the length, the name and the checksum, which isn't verified here.
    offset += length + 12;
  }
  const header = Buffer.concat(chunks.IHDR ?? []);
  const [width, height] = [header.readUInt32BE(0), header.readUInt32BE(4)];
  const channels = header[9] === alphaType ? 4 : 3;
  const stride = width * channels;
  const data = inflateSync(Buffer.concat(chunks.IDAT ?? []));
  // Filled with 255, so that pixels stay opaque if the file has no alpha channel.
  const pixels = Buffer.alloc(width * height * 4, 255);
  let above: Uint8Array = new Uint8Array(stride);
  for (let y = 0; y < height; y++) {
    const start = y * (stride + 1);
    const filter = data[start] as Filter;
    // A view, not a copy: the loop decodes the line in place, so the bytes to the left, and later
    // the line above, already have their final values. Sums wrap at 256, as the format requires.
    const line = data.subarray(start + 1, start + 1 + stride);
    for (let x = 0; x < stride; x++) {
      line[x] = (line[x] ?? 0) + predict(filter, line[x - channels] ?? 0, above[x] ?? 0, above[x - channels] ?? 0);
      // With three channels, x = 7 is the green of the third pixel and goes to byte 4 · 2 + 1 = 9
      // of the row.
      pixels[4 * (y * width + Math.floor(x / channels)) + (x % channels)] = line[x] ?? 0;
    }
    above = line;
  }
  return { width, height, pixels };
}

/** `colors` are numbers like 0xRRGGBBAA, the transparent ones first. `indices` has the color of each pixel. */
export function writePng(
  { width, height }: Omit<Bitmap, 'pixels'>,
  colors: readonly number[],
  indices: Uint8Array,
): Buffer {
  // The smallest depth that can number all colors: 16 colors need 4 bits, 17 need 8.
  const bits = [1, 2, 4].find((depth) => 2 ** depth >= colors.length) ?? 8;
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([bits, paletteType], 8);
  // `Buffer.from` keeps only the lowest 8 bits of each number, so the shifted values need no mask.
  const palette = colors.flatMap((color) => [color >>> 24, color >>> 16, color >>> 8]);
  // The tRNS chunk assigns its values to the palette from the start, and colors without one are
  // opaque. This is why the transparent colors must come first.
  const alphas = colors.map((color) => color & 255).filter((alpha) => alpha < 255);
  // Uses one filter for the whole image, and tries all five, as the shortest result is hard to
  // predict.
  const compressions = ([0, 1, 2, 3, 4] as const).map((filter) =>
    deflateSync(linesOf(width, bits, indices, filter), { level: 9, memLevel: 9 }),
  );
  return Buffer.concat([
    signature,
    chunk('IHDR', header),
    chunk('PLTE', Buffer.from(palette)),
    ...(alphas.length > 0 ? [chunk('tRNS', Buffer.from(alphas))] : []),
    chunk(
      'IDAT',
      compressions.reduce((best, data) => (data.length < best.length ? data : best)),
    ),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

function linesOf(width: number, bits: number, indices: Uint8Array, filter: Filter): Buffer {
  const stride = Math.ceil((width * bits) / 8);
  const lines: Buffer[] = [];
  let above: Uint8Array = new Uint8Array(stride);
  for (let start = 0; start < indices.length; start += width) {
    const line = new Uint8Array(stride);
    for (let x = 0; x < width; x++) {
      const index = (x * bits) >> 3;
      // The leftmost pixel takes the highest bits. With 4 bits, pixel 2 goes to the upper half of
      // byte 1, and pixel 3 to the lower half.
      line[index] = (line[index] ?? 0) | ((indices[start + x] ?? 0) << (8 - bits - ((x * bits) % 8)));
    }
    // Predicts from the unfiltered bytes, which the reader will have restored by then. Negative
    // differences wrap to 0–255.
    const filtered = line.map((byte, x) => byte - predict(filter, line[x - 1] ?? 0, above[x] ?? 0, above[x - 1] ?? 0));
    lines.push(Buffer.of(filter), Buffer.from(filtered));
    above = line;
  }
  return Buffer.concat(lines);
}

/**
 * Reading adds this prediction and writing subtracts it, so both must use the same one. Filter 4
 * takes the neighbor closest to left + up − upLeft, and prefers left, then up, if they tie. For
 * 10, 20 and 12, the estimate is 18, so it returns 20.
 */
function predict(filter: Filter, left: number, up: number, upLeft: number): number {
  if (filter === 0) return 0;
  if (filter === 1) return left;
  if (filter === 2) return up;
  if (filter === 3) return (left + up) >> 1;
  const [byLeft, byUp, byUpLeft] = [Math.abs(up - upLeft), Math.abs(left - upLeft), Math.abs(left + up - 2 * upLeft)];
  if (byLeft <= byUp && byLeft <= byUpLeft) return left;
  return byUp <= byUpLeft ? up : upLeft;
}

/**
 * The checksum covers the name and the content, but not the length.
 */
function chunk(name: string, content: Uint8Array): Buffer {
  const named = Buffer.concat([Buffer.from(name, 'latin1'), content]);
  const [length, sum] = [Buffer.alloc(4), Buffer.alloc(4)];
  length.writeUInt32BE(content.length);
  sum.writeUInt32BE(crc32(named));
  return Buffer.concat([length, named, sum]);
}
