/** A phone that shows the list, for the first page of the onboarding. */
const text = (x: number, y: number, size: number, color: string, content: string, more = '') =>
  `<text x="${x}" y="${y}" font-size="${size}" fill="${color}" ${more}>${content}</text>`;

/**
 * The menu at the end of a row: three dots around x = 366, with `y` as their middle.
 */
const dots = (y: number) => [359, 366, 373].map((x) => `<circle cx="${x}" cy="${y}" r="1.9" fill="#999" />`).join('');

type Entry = { section: string } | { lines: readonly string[]; detail: string };

/**
 * From top to bottom. Each string in `lines` is one line of the title, since SVG text doesn't wrap
 * by itself. The strings go into the markup unescaped, so a `&` or `<` would have to be written as
 * an entity.
 */
const entries: readonly Entry[] = [
  { section: 'BAKERY' },
  { lines: ['Sourdough loaf'], detail: 'Sam added, 5 minutes ago' },
  { lines: ['Burger buns'], detail: 'Added 2 hours ago' },
  { section: 'DAIRY' },
  { lines: ['Whole milk'], detail: 'Sam added, 20 minutes ago' },
  {
    lines: ['Plain yoghurt, the large tub, or two', 'small ones if the large is sold out'],
    detail: 'Updated 3 hours ago',
  },
  { section: 'PRODUCE' },
  { lines: ['Spinach'], detail: 'Ann added, an hour ago' },
  { section: 'PANTRY' },
  { lines: ['Olive oil'], detail: 'Added yesterday' },
  { lines: ['Rice'], detail: 'Added yesterday' },
];

/**
 * Stacks the entries from y = 210, just below the "Add Item" row. `y` is shared by all calls of
 * the callback and moves down by the height of each entry, so they must run in order. The four
 * sections (32 each), six short rows (64) and one long row (84) end at 806, and the phone shows
 * about 817 units.
 */
function drawEntries(): string {
  let y = 210;
  return entries
    .map((entry, index) => {
      const top = y;
      if ('section' in entry) {
        y += 32;
        return `<rect y="${top}" width="390" height="32" fill="#f7f7f7" />${text(16, top + 21.5, 16, '#8b8b8b', entry.section)}`;
      }
      const { lines, detail } = entry;
      const height = 44 + 20 * lines.length;
      y += height;
      const next = entries[index + 1];
      // `y` is already the lower edge of this row here. The last row and rows before a section bar
      // get no line.
      const line = next && !('section' in next) ? `<path d="M16 ${y}h358" stroke="#d4cfd9" />` : '';
      const titles = lines.map((title, at) => text(52, top + 29 + 20 * at, 15, '#4a4a4a', title, 'font-weight="700"'));
      // The detail follows the last title line: with one line, the baselines are at 29 and 47.5
      // below `top`, with two at 29, 49 and 67.5.
      const end = top + 26 + 20 * lines.length;
      return `${titles.join('')}${text(52, end + 1.5, 11, '#6c7778', detail, 'font-style="italic"')}${dots(top + height / 2)}
        <rect x="16.5" y="${top + height / 2 - 10}" width="20" height="20" rx="4" fill="none" stroke="#7b8788" stroke-width="1.7" />
        ${line}`;
    })
    .join('');
}

/**
 * Drawn in a space 390 units wide, which `phoneWithList` scales down. The rows come last, and
 * start below the fixed header.
 */
const screen = `
  <rect width="390" height="820" fill="#fff" />
  ${text(34, 34, 17, '#111', '9:41', 'font-weight="700"')}
  <g fill="#111"><rect x="309" y="29" width="3" height="4" /><rect x="314" y="27" width="3" height="6" />
    <rect x="319" y="24.5" width="3" height="8.5" /><rect x="324" y="22" width="3" height="11" />
    <rect x="334" y="22" width="22" height="11" rx="3" /></g>
  ${text(18, 82, 22, '#183b55', 'Shopping List')}
  <g fill="none" stroke-linecap="round" stroke-linejoin="round">
    <path d="M161 73l4 4 4-4" stroke="#183b55" stroke-width="1.75" />
    <path d="M314 74h-2v13h15V74h-2M319.5 81V66M315.5 70l4-4 4 4" stroke="#387d88" stroke-width="1.75" />
    <path d="M0 103h390M0 154h390M331 103v51" stroke="#d4cfd9" />
    <rect x="19" y="114" width="150" height="32" rx="6" stroke="#d5d9d9" />
    <path d="M352 125h4m7 0h7M352 134h8m7 0h3" stroke="#373d3e" stroke-width="1.75" />
    <circle cx="359.5" cy="125" r="3" stroke="#373d3e" stroke-width="1.75" />
    <circle cx="363.5" cy="134" r="3" stroke="#373d3e" stroke-width="1.75" />
    <path d="M26 176v14M19 183h14" stroke="#387d88" stroke-width="1.75" />
  </g>
  ${dots(75)}
  ${text(31, 134, 11, '#373d3e', 'Sort by: Newest to oldest')}
  ${text(52, 188, 15, '#387d88', 'Add Item')}
  ${drawEntries()}`;

/**
 * The frame is 7 units thick on each side: 223 − 14 = 209 and 452 − 14 = 438. The scale of 0.536
 * fits the 390 units of the screen into these 209. The clip path moves with the translated group,
 * and rounds the screen's corners.
 */
export const phoneWithList = `
  <svg width="446" height="904" viewBox="0 0 223 452">
    <clipPath id="screen"><rect width="209" height="438" rx="32" /></clipPath>
    <rect width="223" height="452" rx="39" fill="#0e2233" />
    <g transform="translate(7 7)" clip-path="url(#screen)">
      <g transform="scale(0.536)" font-family="Figtree">${screen}</g>
    </g>
  </svg>`;
