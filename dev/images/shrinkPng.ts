import { type Bitmap, readPng, writePng } from './png';

/** `parts` are red, green, blue and alpha. The colors are multiplied by alpha, since transparent pixels show none. */
type Color = { value: number; count: number; parts: readonly number[] };

/** Average deviation, out of 255. A smaller one is invisible. */
const tolerance = 1;

/** Returns the image with the smallest palette that shows no visible difference. */
export function shrinkPng(file: Buffer): Buffer {
  const bitmap = readPng(file);
  const colors = countColors(bitmap);
  let palette = colors;
  for (const limit of [16, 32, 64, 128, 256]) {
    palette = choosePalette(colors, limit);
    if (deviation(colors, palette) <= tolerance) break;
  }
  const nearest = new Map(colors.map((color) => [color.value, palette.indexOf(nearestTo(color, palette))]));
  const indices = new Uint8Array(bitmap.width * bitmap.height);
  for (let pixel = 0; pixel < indices.length; pixel++) indices[pixel] = nearest.get(valueAt(bitmap, pixel)) ?? 0;
  return writePng(
    bitmap,
    palette.map(({ value }) => value),
    indices,
  );
}

function countColors(bitmap: Bitmap): Color[] {
  const counts = new Map<number, number>();
  for (let pixel = 0; pixel < bitmap.width * bitmap.height; pixel++) {
    const value = valueAt(bitmap, pixel);
    counts.set(value, (counts.get(value) ?? 0) + 1);
  }
  return [...counts].map(([value, count]) => {
    const alpha = value & 255;
    const colors = [value >>> 24, (value >>> 16) & 255, (value >>> 8) & 255];
    return { value, count, parts: [...colors.map((part) => (part * alpha) / 255), alpha] };
  });
}

/** Returns a number like 0xRRGGBBAA. All fully transparent pixels count as 0. */
function valueAt({ pixels }: Bitmap, pixel: number): number {
  const value = pixels.readUInt32BE(4 * pixel);
  return value & 255 ? value : 0;
}

/**
 * Splits the group with the widest range of colors until there are enough groups. Takes the most common color of each,
 * not the average: plain areas keep their exact color, and only soft edges change.
 */
function choosePalette(colors: readonly Color[], limit: number): Color[] {
  const groups = [groupOf(colors)];
  while (groups.length < Math.min(limit, colors.length)) {
    const widest = groups.reduce((best, group) => (group.width > best.width ? group : best));
    const isLow = ({ parts }: Color) => (parts[widest.part] ?? 0) <= widest.middle;
    const halves = [widest.colors.filter(isLow), widest.colors.filter((color) => !isLow(color))];
    groups.splice(groups.indexOf(widest), 1, ...halves.map(groupOf));
  }
  return groups
    .map((group) => group.colors.reduce((best, color) => (color.count > best.count ? color : best)))
    .sort((one, other) => (one.value & 255) - (other.value & 255) || one.value - other.value);
}

/** `part` is the index of the part in which the colors differ most. */
function groupOf(colors: readonly Color[]) {
  const ranges = [0, 1, 2, 3].map((part) => {
    let [least, most] = [255, 0];
    for (const { parts } of colors) {
      least = Math.min(least, parts[part] ?? 0);
      most = Math.max(most, parts[part] ?? 0);
    }
    return { colors, part, width: most - least, middle: (least + most) / 2 };
  });
  return ranges.reduce((best, range) => (range.width > best.width ? range : best));
}

function deviation(colors: readonly Color[], palette: readonly Color[]): number {
  let [pixels, sum] = [0, 0];
  for (const color of colors) {
    pixels += color.count;
    sum += color.count * distance(color, nearestTo(color, palette));
  }
  return Math.sqrt(sum / pixels);
}

function nearestTo(color: Color, palette: readonly Color[]): Color {
  return palette.reduce((best, candidate) => (distance(color, candidate) < distance(color, best) ? candidate : best));
}

const distance = (one: Color, other: Color) =>
  one.parts.reduce((sum, part, index) => sum + (part - (other.parts[index] ?? 0)) ** 2, 0);
