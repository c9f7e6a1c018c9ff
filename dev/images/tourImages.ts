/*
 * Draws the wide pictures of the onboarding as SVG strings. Each one passes its shapes to `scene`,
 * which adds the canvas and background, and shapes that come later cover earlier ones, so their
 * order matters. Two pictures are constants. The other two are functions of a grocery, which
 * `bubble` shows, so that variants can differ in the product alone.
 */
import { drawAt, type Grocery } from './groceries';
import { checkBox, colors } from './outlines';

const { brand, navy, tint, tintedBox } = colors;

/** The height is four fifths of the width. Keep everything important in the middle: tall phones cut off the sides. */
const scene = (drawing: string) => `
  <svg width="1170" height="936" viewBox="0 0 390 312" stroke-linecap="round" stroke-linejoin="round">
    <path d="M0 0h390v312H0z" fill="#e9f2f3" />${drawing}</svg>`;

/**
 * Both hills span the full 390 units and reach down to 312, the lower edge of the scene, so no gap
 * shows below them.
 */
const hills = `
  <circle cx="312" cy="62" r="34" fill="${tint}" />
  <path d="M0 206c42-34 74-50 108-50 60 0 88 58 136 58 46 0 88-52 146-58v156H0z" fill="${tint}" />
  <path d="M0 262c92-14 132-50 196-50 62 0 122 34 194 64v36H0z" fill="#cfe0e3" />`;

/**
 * `checkBox` draws 63 units wide by default, so dividing by 63 makes the box `size` units wide.
 * `x` and `y` are its upper left corner.
 */
const box = (x: number, y: number, size: number, isTicked: boolean) =>
  `<g transform="translate(${x} ${y}) scale(${size / 63})">${checkBox(isTicked)}</g>`;

/**
 * `ground` is the distance from the line above a row to the y that `drawAt` gets, and `lines` has
 * the lengths of the two strokes that stand for text. Rows are 66 units high and start at 74, so
 * the third ends at 272, just inside the paper, which ends at 278. A fourth wouldn't fit.
 */
const rows = [
  { grocery: 'apple', ground: 57, lines: [38, 24] },
  { grocery: 'eggs', ground: 47, lines: [30, 36] },
  { grocery: 'milk', ground: 58, lines: [42, 20] },
] as const;

/** Page two: a list on paper, with a drawing next to each line. */
export const paperList = scene(`${hills}
  <rect x="103" y="32" width="190" height="252" rx="12" fill="${tintedBox}" fill-opacity=".5" />
  <rect x="100" y="26" width="190" height="252" rx="12" fill="#fff" />
  <path d="M120 50h84" stroke="${navy}" stroke-width="9" />
  ${rows
    .map(({ grocery, ground, lines }, row) => {
      const y = 74 + row * 66;
      return `<path d="M116 ${y}h158" stroke="#e3e7e8" stroke-width="1.5" />${box(120, y + 22, 22, row === 0)}
        <path d="M154 ${y + 28}h${lines[0]}M154 ${y + 40}h${lines[1]}" stroke="#c3cccd" stroke-width="6" />
        ${drawAt(grocery, 244, y + ground, 0.8)}`;
    })
    .join('')}`);

/** Fruit or vegetables in a crate. `board` is the shelf below. */
const heap = (x: number, y: number, color: string) => `
  <g fill="${color}">${[-24, -8, 8, 24].map((dx) => `<circle cx="${x + dx}" cy="${y - 20}" r="9" />`).join('')}
    ${[-16, 0, 16].map((dx) => `<circle cx="${x + dx}" cy="${y - 31}" r="9" />`).join('')}</g>
  <path d="M${x - 38} ${y - 20}h76l-4 20h-68z" fill="#b7cdd0" />`;
/**
 * `y` is the upper edge, and also where the crates of `heap` end. The same number for both makes
 * them stand on the shelf: at 104, a crate covers 84 to 104 and the shelf 104 to 110.
 */
const board = (y: number) => `<path d="M0 ${y}h390v6H0z" fill="#9dbbc0" />`;

/**
 * Drawn around its own center at (0, 0), so that it turns in place before it moves to the hand.
 * The first three of the four items are ticked. `shopper` inserts it after the sleeve and before
 * the last stroke in the color of the skin, which thus lies on top of the phone.
 */
const phone = `
  <g transform="translate(168 214) rotate(-9)">
    <rect x="-21" y="-38" width="42" height="76" rx="7" fill="${navy}" />
    <rect x="-17.5" y="-34" width="35" height="68" rx="4" fill="#fff" />
    ${[10, 7, 11, 8]
      .map(
        (length, row) => `${box(-12.5, -28.5 + row * 13, 8, row < 3)}
        <path d="M1 ${-24.5 + row * 13}h${length}" stroke="#c3cccd" stroke-width="3" />`,
      )
      .join('')}
  </g>`;

/** Page one: a customer at the shelves, with the list on a phone and the completed items in a bag. */
export const shopper = scene(`
  <path d="M0 222h390v90H0z" fill="#cfe0e3" />
  ${heap(48, 104, '#eba562')}${heap(136, 104, '#8fbb7c')}${heap(262, 104, '#f0cd62')}${heap(346, 104, '#d8675b')}${board(104)}
  ${heap(48, 196, '#7fae83')}${heap(136, 196, '#d98a6a')}${heap(262, 196, '#b58fae')}${heap(346, 196, '#eba562')}${board(196)}
  <g transform="translate(-24)">
  <path d="M152 88c0-32 13-50 34-50s36 17 36 48c0 21 6 32 9 41h-85c4-8 6-21 6-39z" fill="${navy}" />
  <path d="M173 108h26v46h-26z" fill="#d9a27e" />
  <path d="M132 312c-3-50-3-104 2-132 4-20 19-32 39-38 4 9 22 9 26 0 20 6 35 18 39 38 5 28 5 82 2 132z" fill="${brand}" />
  <path d="M160 84c0-6 4-13 13-17 12 4 25 4 34-2 5 5 6 12 6 19 0 23-11 37-27 37s-26-14-26-37z" fill="#e8b896" />
  <path d="M170 89q3 2.5 6 0M191 88q3 2.5 6 0M178 106q6 4 12-.5" fill="none" stroke="#8a5a42" stroke-width="1.8" />
  <path d="M226 176c10 18 14 40 16 70" fill="none" stroke="#2f6b75" stroke-width="24" />
  <path d="M206 146c22 24 36 54 42 84M222 150c30 20 62 52 70 80" fill="none" stroke="#d9c4a0" stroke-width="6" />
  ${drawAt('apple', 310, 244, 0.6)}${drawAt('milk', 257, 256, 0.9)}${drawAt('eggs', 289, 237, 0.6)}${drawAt('apple', 324, 248, 0.6)}
  <path d="M236 232h102l-8 80h-86z" fill="#f1e2c6" /><path d="M236 232h102l-.8 8h-100.4z" fill="#dfcca6" />
  <path d="M144 184c-10 24-16 44-18 66 8 6 22 4 36-2" fill="none" stroke="#2f6b75" stroke-width="24" />
  ${phone}
  <path d="M160 250c6 0 14-2 20-5" fill="none" stroke="#e8b896" stroke-width="14" /></g>
`);

/**
 * The bubble is 120 × 100 units with its center at (x, y), and its tail ends at (x − 40, y + 72).
 * For the speaker, at (142, 122), it covers 82 to 202 across and 72 to 172 down, and the tail ends
 * at (102, 194).
 */
function bubble(grocery: Grocery, x: number, y: number): string {
  // Has only relative commands, so the same outline serves for the shadow, which lies 3 units
  // further right and 5 lower, and for the white bubble on top.
  const outline = `h92a14 14 0 0 1 14 14v72a14 14 0 0 1-14 14h-62l-24 22v-22h-6a14 14 0 0 1-14-14v-72a14 14 0 0 1 14-14z`;
  return `<path d="M${x - 43} ${y - 45}${outline}" fill="${tintedBox}" fill-opacity=".5" />
    <path d="M${x - 46} ${y - 50}${outline}" fill="#fff" />${drawAt(grocery, x, y + 29)}`;
}

/** A smart speaker in a kitchen, asked to add an item. */
export const askingSpeaker = (grocery: Grocery) =>
  scene(`${hills}
  <path d="M0 250h390v62H0z" fill="${tintedBox}" /><path d="M0 250h390v7H0z" fill="#a9c9ce" />
  ${bubble(grocery, 142, 122)}
  <path d="M214 244v6M282 244v6" stroke="${navy}" stroke-width="9" />
  <rect x="196" y="188" width="104" height="58" rx="15" fill="${navy}" />
  <path d="M213 205h52M213 217h52M213 229h52" stroke="${tintedBox}" stroke-width="5" stroke-dasharray="0 10.4" />
  <circle cx="281" cy="217" r="7" fill="${tintedBox}" />
  <path d="M232 170c9-7 23-7 32 0M222 155c15-12 37-12 52 0" fill="none" stroke="${brand}" stroke-width="5" />`);

/** The list on a phone, and the item that is being added. */
export const typingOnPhone = (grocery: Grocery) =>
  scene(`${hills}
  <rect x="64" y="28" width="140" height="320" rx="22" fill="${navy}" />
  <rect x="71" y="35" width="126" height="300" rx="16" fill="#fff" />
  <path d="M87 60h62" stroke="${navy}" stroke-width="7" />
  ${[46, 60, 38, 54]
    .map(
      (length, row) => `<path d="M85 ${80 + row * 50}h98" stroke="#e3e7e8" stroke-width="1.5" />
      ${box(86, 96 + row * 50, 18, row === 0)}<path d="M118 ${105 + row * 50}h${length}" stroke="#c3cccd" stroke-width="6" />`,
    )
    .join('')}
  ${bubble(grocery, 280, 132)}`);
