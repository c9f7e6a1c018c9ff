import { type Picture, readPng, writePng } from './png';

/** `parts` are red, green, blue and alpha, as much as is seen of them: the colour of a clear pixel does not matter. */
type Colour = { value: number; count: number; parts: readonly number[] };

/** On average, out of 255. Less than this nobody sees. */
const tolerance = 1;

/** The same picture with a palette, as small as it goes without a difference to the eye. */
export function shrinkPng(file: Buffer): Buffer {
  const picture = readPng(file);
  const colours = countColours(picture);
  let palette = colours;
  for (const limit of [16, 32, 64, 128, 256]) {
    palette = choose(colours, limit);
    if (deviation(colours, palette) <= tolerance) break;
  }
  const nearest = new Map(colours.map((colour) => [colour.value, palette.indexOf(nearestTo(colour, palette))]));
  const indices = new Uint8Array(picture.width * picture.height);
  for (let at = 0; at < indices.length; at++) indices[at] = nearest.get(valueAt(picture, at)) ?? 0;
  return writePng(
    picture,
    palette.map(({ value }) => value),
    indices,
  );
}

function countColours(picture: Picture): Colour[] {
  const counts = new Map<number, number>();
  for (let at = 0; at < picture.width * picture.height; at++) {
    const value = valueAt(picture, at);
    counts.set(value, (counts.get(value) ?? 0) + 1);
  }
  return [...counts].map(([value, count]) => {
    const alpha = value & 255;
    const colours = [value >>> 24, (value >>> 16) & 255, (value >>> 8) & 255];
    return { value, count, parts: [...colours.map((part) => (part * alpha) / 255), alpha] };
  });
}

/** As 0xRRGGBBAA. */
function valueAt({ pixels }: Picture, at: number): number {
  const value = pixels.readUInt32BE(4 * at);
  return value & 255 ? value : 0;
}

/**
 * Halves the widest group of colours until there are enough. Of each group the commonest stays, not a mean, so that
 * plain areas keep their colour to the last bit and only soft edges change.
 */
function choose(colours: readonly Colour[], limit: number): Colour[] {
  const groups = [groupOf(colours)];
  while (groups.length < Math.min(limit, colours.length)) {
    const widest = groups.reduce((best, group) => (group.width > best.width ? group : best));
    const isLow = ({ parts }: Colour) => (parts[widest.part] ?? 0) <= widest.middle;
    const halves = [widest.colours.filter(isLow), widest.colours.filter((colour) => !isLow(colour))];
    groups.splice(groups.indexOf(widest), 1, ...halves.map(groupOf));
  }
  return groups
    .map((group) => group.colours.reduce((best, colour) => (colour.count > best.count ? colour : best)))
    .sort((one, other) => (one.value & 255) - (other.value & 255) || one.value - other.value);
}

/** `part` is the one in which they differ most. */
function groupOf(colours: readonly Colour[]) {
  const ranges = [0, 1, 2, 3].map((part) => {
    let [least, most] = [255, 0];
    for (const { parts } of colours) {
      least = Math.min(least, parts[part] ?? 0);
      most = Math.max(most, parts[part] ?? 0);
    }
    return { colours, part, width: most - least, middle: (least + most) / 2 };
  });
  return ranges.reduce((best, range) => (range.width > best.width ? range : best));
}

function deviation(colours: readonly Colour[], palette: readonly Colour[]): number {
  let [pixels, sum] = [0, 0];
  for (const colour of colours) {
    pixels += colour.count;
    sum += colour.count * distance(colour, nearestTo(colour, palette));
  }
  return Math.sqrt(sum / pixels);
}

function nearestTo(colour: Colour, palette: readonly Colour[]): Colour {
  return palette.reduce((best, candidate) => (distance(colour, candidate) < distance(colour, best) ? candidate : best));
}

const distance = (one: Colour, other: Colour) =>
  one.parts.reduce((sum, part, at) => sum + (part - (other.parts[at] ?? 0)) ** 2, 0);
