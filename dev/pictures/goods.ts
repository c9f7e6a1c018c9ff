/** What people buy, flat and plain. Each stands on the middle of its ground line, at 0 0, and is about 60 units high. */
export const goods = {
  milk: `
    <path d="M-19-42l7-13h24l7 13V0h-38z" fill="#eaf2f9" />
    <path d="M-12-55h24v-5h-24z" fill="#3c7fd6" />
    <path d="M-19-42l7-13h24l7 13z" fill="#cfe3f3" />
    <path d="M-19-30h38v18h-38z" fill="#3c7fd6" />
    <path d="M7-55l5 0 7 13V0H7z" fill="#183b55" fill-opacity=".1" />`,
  eggs: `
    <g fill="#f3dcc0"><ellipse cx="-21" cy="-20" rx="10" ry="14" /><ellipse cy="-20" rx="10" ry="14" />
      <ellipse cx="21" cy="-20" rx="10" ry="14" /></g>
    <path d="M-36-19h72l-6 19h-60z" fill="#b9a58c" />
    <path d="M-36-19h72l-1.5 5h-69z" fill="#cdb99f" />`,
  apple: `
    <path d="M0-37c-5-5-21-5-21 13C-21-9-10 0-5 0c2 0 3-1 5-1s3 1 5 1c5 0 16-9 16-24 0-18-16-18-21-13z" fill="#d8675b" />
    <path d="M0-36c0-6 2-10 6-13" fill="none" stroke="#7a5a43" stroke-width="3" stroke-linecap="round" />
    <path d="M3-43c3-8 11-10 17-8-2 7-10 11-17 8z" fill="#6fa870" />`,
  bread: `
    <path d="M-32-27c0-11 12-15 32-15s32 4 32 15c0 5-3 8-6 9V-4a4 4 0 0 1-4 4h-44a4 4 0 0 1-4-4v-14c-3-1-6-4-6-9z" fill="#c98a4b" />
    <path d="M-14-36l-5 10M2-37l-5 10M18-36l-5 10" stroke="#f2d3a0" stroke-width="4" stroke-linecap="round" />`,
  mango: `
    <path d="M-20-14C-20-32-6-44 8-42c14 2 18 16 12 27C14-4 2 0-6 0c-8 0-14-5-14-14z" fill="#f0b04f" />
    <path d="M-20-14C-20-32-6-44 8-42-4-34-10-16-4 0c-9 1-16-5-16-14z" fill="#e88f4a" />
    <path d="M8-42c2-8 10-11 17-9-2 7-9 11-17 9z" fill="#6fa870" />`,
  banana: `
    <path d="M-28-30c4 14 18 21 36 18 9-2 16-7 19-13 5 3 5 8 1 14C20-1 6 2-8-1c-15-3-25-13-26-26z" fill="#f2cf5b" />
    <path d="M27-25l1-8 5 1-1 10z" fill="#9a7b3c" />`,
  riceBall: `
    <path d="M-6-44c3-5 9-5 12 0l20 33c3 5 0 11-6 11h-40c-6 0-9-6-6-11z" fill="#e3e9e4" />
    <path d="M-12-20h24V0h-24z" fill="#2f4a43" />`,
} as const;

/**
 * Follows the keys of `goods`: a new drawing can be placed at once, and a misspelt name does not
 * compile.
 */
export type Good = keyof typeof goods;

/**
 * Moves the middle of the ground line to `x`, `y`. The scale applies to the drawing before the
 * move, so goods of any size stay standing on the same ground. Milk at 100, 80 with a scale of 0.5
 * reaches from 90.5 to 109.5 across and from 52.5 down to 80, since its top at -55 becomes -27.5.
 * Strokes shrink and grow with the scale as well. The result is a group without an `svg` element,
 * so it has to be put into a picture.
 */
export const place = (good: Good, x: number, y: number, scale = 1) =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${goods[good]}</g>`;
