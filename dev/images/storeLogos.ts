/** The stores' logos, and the badge for deals. */
import { colors } from './outlines';

/**
 * The ridge is drawn twice: closed for the ground, and open for the white line, which would
 * otherwise run around the whole ground. It starts and ends one unit outside the tile, so that the
 * clip path cuts off the ends of the line.
 */
const tile = (sky: string, ground: string) => `
  <svg width="96" height="96" viewBox="0 0 32 32">
    <clipPath id="tile"><rect width="32" height="32" rx="8" /></clipPath>
    <g clip-path="url(#tile)">
      <rect width="32" height="32" fill="${sky}" />
      <path d="M-1 22C4 16 6.5 13 10 13c5 0 6.5 7.5 11 7.5 4 0 7-5 12-10V33H-1z" fill="${ground}" />
      <path d="M-1 22C4 16 6.5 13 10 13c5 0 6.5 7.5 11 7.5 4 0 7-5 12-10" fill="none" stroke="#fff" stroke-width="2" />
      <circle cx="21.5" cy="8.5" r="2.8" fill="#fff" />
    </g>
  </svg>`;

/**
 * All are drawn at three pixels per unit. The badge is a full circle, without the rounded tile.
 */
export const storeLogos = {
  greyvale: tile(colors.brand, '#6fa2a9'),
  brizo: `
    <svg width="96" height="96" viewBox="0 0 32 32">
      <rect width="32" height="32" rx="8" fill="#b4551d" />
      <path d="M4 14h4M5 19h3M12 11h11l1.5 14h-14zM14.5 13.5a3 3 0 0 1 6 0" fill="none" stroke="#fff" stroke-width="2"
        stroke-linecap="round" stroke-linejoin="round" />
    </svg>`,
  deal: `
    <svg width="102" height="102" viewBox="0 0 34 34">
      <circle cx="17" cy="17" r="17" fill="#BB2C23" />
      <text x="17" y="21" font-family="Figtree" font-weight="700" font-size="11" fill="#fff" text-anchor="middle">Deal</text>
    </svg>`,
};
