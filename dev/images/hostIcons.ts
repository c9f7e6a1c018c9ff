import { checkBox, colors, icon, outline, shapes, shareSign } from './outlines';

const { brand } = colors;

/** A white icon on a pale disc. */
const onDisc = (drawing: string) => `
  <svg width="180" height="180" viewBox="0 0 90 90">
    <circle cx="45" cy="45" r="45" fill="#fff" fill-opacity="0.16" />
    <g transform="translate(26 26) scale(1.58)" fill="none" stroke="#fff" stroke-width="1.75" stroke-linecap="round"
      stroke-linejoin="round">${drawing}</g>
  </svg>`;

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
  caret: outline('<path d="M3 3l8 8-8 8" />', { width: 14, height: 22, pixels: 14, color: brand, stroke: 2.7 }),

  // These replace icons of the core, in the sizes that the chain's app uses.
  plus: icon(16, brand, shapes.plus, { pixels: 28 }),
  tickedBox: checkBox(true, 38),
  emptyBox: checkBox(false, 38),
  bin: icon(24, '#fff', shapes.bin, { pixels: 46 }),
  basketWithPlus: icon(21, brand, shapes.basketWithPlus, { pixels: 76 }),
  shareOnIos: outline(shareSign, { width: 17, height: 23, pixels: 34, color: brand }),
  shareElsewhere: icon(
    23,
    brand,
    `<circle cx="17.7" cy="6.3" r="2.4" /><circle cx="6.3" cy="12" r="2.4" /><circle cx="17.7" cy="17.7" r="2.4" />
    <path d="M8.5 10.9l7.1-3.5M8.5 13.1l7.1 3.5" />`,
    { pixels: 48 },
  ),
};
