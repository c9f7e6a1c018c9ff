/** Icons on a grid of 24 units, outlines only. Each is drawn in the size in which the chain's app holds it. */
const brand = '#387d88';
/**
 * Only the empty box uses it; the ticked one has a paler edge.
 */
const grey = '#7b8788';

/**
 * Width and height are pixels here, and `stroke` is in units of the viewBox, so the same number
 * looks thicker in a larger icon. The plus has 2.6 * 28 / 24, about 3 pixels. The caret's viewBox
 * equals its size, so its 2.5 are pixels already. A viewBox must have the proportions of the size,
 * as 18 by 24.35 has for 34 by 46, or the drawing gets margins.
 */
const outline = (
  width: number,
  height: number,
  colour: string,
  stroke: number,
  drawing: string,
  viewBox = '0 0 24 24',
) =>
  `<svg width="${width}" height="${height}" viewBox="${viewBox}" fill="none" stroke="${colour}" stroke-width="${stroke}"
    stroke-linecap="round" stroke-linejoin="round">${drawing}</svg>`;

/** A white icon on a pale disc. */
const onDisc = (drawing: string) => `
  <svg width="180" height="180" viewBox="0 0 90 90">
    <circle cx="45" cy="45" r="45" fill="#fff" fill-opacity="0.16" />
    <g transform="translate(26 26) scale(1.58)" fill="none" stroke="#fff" stroke-width="1.75" stroke-linecap="round"
      stroke-linejoin="round">${drawing}</g>
  </svg>`;

/** Its edges stand on whole pixels: the box is drawn smaller than it is held, and would look soft otherwise. */
const box = (colour: string, drawing: string) => `
  <svg width="38" height="38" viewBox="0 0 38 38" fill="none" stroke="${colour}" stroke-width="3" stroke-linecap="round"
    stroke-linejoin="round">${drawing}</svg>`;

/**
 * The keys serve as file names and as names of exports, so each must be a valid identifier.
 * Drawings for `onDisc` use the grid of 24 units: scaled by 1.58 they measure about 38, and moved
 * by 26 they are centred on the disc at 45. The keys of `typeIt` are lines of 0.01 units, which
 * the round caps turn into dots. The rectangles in `box` start at 1.5 and measure 35, so a stroke
 * of 3 fills the 38 pixels exactly from edge to edge.
 */
export const hostIcons = {
  tapIt: onDisc(`
    <path d="M9.5 14.5V6a1.7 1.7 0 0 1 3.4 0v5.5l4.7.9c1.3.3 2 1.2 1.9 2.5l-.5 3.8c-.2 1.7-1.2 2.6-2.9 2.6h-3.3c-1.3
      0-2.3-.5-3.1-1.5L6 15.5c-.6-.8-.5-1.7.2-2.2.7-.5 1.5-.4 2.1.2z" />
    <path d="M6.5 8.5A5 5 0 0 1 11.2 2a5 5 0 0 1 4.7 6.5" />`),
  typeIt: onDisc(`
    <rect x=".5" y="4.5" width="23" height="15" rx="2.5" />
    <path d="M5.2 9.2h.01M9.7 9.2h.01M14.3 9.2h.01M18.8 9.2h.01M7.5 14.8h9" />`),
  sayIt: onDisc(`
    <rect x="8.8" y="2.5" width="6.4" height="11.5" rx="3.2" />
    <path d="M5.5 11a6.5 6.5 0 0 0 13 0M12 17.5v4M8.5 21.5h7" />`),
  caret: outline(14, 22, brand, 2.5, '<path d="M3 3l8 8-8 8" />', '0 0 14 22'),

  plus: outline(28, 28, brand, 2.6, '<path d="M12 2v20M2 12h20" />'),
  tickedBox: box(
    '#8fb6bc',
    `<rect x="1.5" y="1.5" width="35" height="35" rx="6.5" fill="#dceaec" />
    <path d="M11 19.5l5.5 5.5L27 13.5" stroke="${brand}" stroke-width="3.5" />`,
  ),
  emptyBox: box(grey, '<rect x="1.5" y="1.5" width="35" height="35" rx="6.5" fill="#fff" />'),
  bin: outline(
    46,
    46,
    '#fff',
    1.75,
    `<path d="M4 6.5h16M9 6.5V4.5c0-.6.4-1 1-1h4c.6 0 1 .4 1 1v2M6 6.5l.9 13c.1.8.6 1.3 1.4 1.3h7.4c.8 0 1.3-.5
      1.4-1.3l.9-13M10 10.5l.3 6.5M14 10.5l-.3 6.5" />`,
  ),
  basketWithPlus: outline(
    76,
    76,
    brand,
    1.5,
    `<path d="M3 10h18l-1.6 8.5c-.2 1-.9 1.5-1.8 1.5H6.4c-.9 0-1.6-.5-1.8-1.5zM8 10l3-6M16 10l-3-6M12 12.5v5M9.5 15h5" />`,
  ),
  /** As each platform draws it. */
  shareOnIos: outline(
    34,
    46,
    brand,
    2,
    '<path d="M5 9H3.5A1.5 1.5 0 0 0 2 10.5v11A1.5 1.5 0 0 0 3.5 23h11a1.5 1.5 0 0 0 1.5-1.5v-11A1.5 1.5 0 0 0 14.5 9H13M9 15.5V2M5 6l4-4 4 4" />',
    '0 0 18 24.35',
  ),
  shareElsewhere: outline(
    48,
    48,
    brand,
    1.75,
    '<circle cx="18" cy="5" r="2.75" /><circle cx="6" cy="12" r="2.75" /><circle cx="18" cy="19" r="2.75" /><path d="M8.4 10.6l7.2-4.2M8.4 13.4l7.2 4.2" />',
  ),
};
