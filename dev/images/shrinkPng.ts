import { type Bitmap, readPng, writePng } from './png';

/** `parts` are red, green, blue and alpha, as much as is seen of them: the colour of a clear pixel does not matter. */
type Color = { value: number; count: number; parts: readonly number[] };

/** On average, out of 255. Less than this nobody sees. */
const tolerance = 1;

/** The same picture with a palette, as small as it goes without a difference to the eye. */
export function shrinkPng(file: Buffer): Buffer {
  const picture = readPng(file);
  const colors = countColors(picture);
  let palette = colors;
  for (const limit of [16, 32, 64, 128, 256]) {
    palette = choosePalette(colors, limit);
    if (deviation(colors, palette) <= tolerance) break;
  }
  const nearest = new Map(colors.map((color) => [color.value, palette.indexOf(nearestTo(color, palette))]));
  const indices = new Uint8Array(picture.width * picture.height);
  for (let at = 0; at < indices.length; at++) indices[at] = nearest.get(valueAt(picture, at)) ?? 0;
  return writePng(
    picture,
    palette.map(({ value }) => value),
    indices,
  );
}

function countColors(picture: Bitmap): Color[] {
  const counts = new Map<number, number>();
  for (let at = 0; at < picture.width * picture.height; at++) {
    const value = valueAt(picture, at);
    counts.set(value, (counts.get(value) ?? 0) + 1);
  }
  return [...counts].map(([value, count]) => {
    const alpha = value & 255;
    const colors = [value >>> 24, (value >>> 16) & 255, (value >>> 8) & 255];
    return { value, count, parts: [...colors.map((part) => (part * alpha) / 255), alpha] };
  });
}

/** As 0xRRGGBBAA. */
function valueAt({ pixels }: Bitmap, at: number): number {
  const value = pixels.readUInt32BE(4 * at);
  return value & 255 ? value : 0;
}

/**
 * Halves the widest group of colours until there are enough. Of each group the commonest stays, not a mean, so that
 * plain areas keep their colour to the last bit and only soft edges change.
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

/** `part` is the one in which they differ most. */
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
  one.parts.reduce((sum, part, at) => sum + (part - (other.parts[at] ?? 0)) ** 2, 0);
