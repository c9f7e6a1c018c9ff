import { colors } from './outlines';

const { brand, navy } = colors;

/**
 * Replacements for the companies' logos, which we may not use: a valley in the sun for the chain, a bag in motion for
 * the delivery brand, and a voice for the assistant.
 */
export const valley = `
  <rect width="31.5" height="31.5" rx="8" />
  <circle cx="20.6" cy="8.2" r="2.6" />
  <path d="M.5 22C4 16.5 6.5 13.2 9.9 13.2c4.7 0 6.3 7.3 10.7 7.3 3.8 0 6.8-4.8 10.5-9.3" />`;

const stroke = (width: number, color: string) =>
  `fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`;

/** The logo of a partner brand. The app doesn't contain it, but gets its URL from the marketplace. */
export const ketterby = `
  <svg width="219" height="75" viewBox="0 0 73 25">
    <path d="M8 21.5V13M8 15.5C2.5 15.5 1.5 11 1.5 6 6 6 8 9 8 13M8 13c0-5 2-9 7-9 0 5.5-2 9-7 9" ${stroke(1.7, '#4c7a34')} />
    <text x="19" y="17.5" font-family="Figtree" font-weight="700" font-size="12.5" fill="#3a5f27">Ketterby</text>
  </svg>`;

export const logos = {
  GVM_LOGO: `
    <svg width="240" height="75" viewBox="0 0 80 25">
      <g transform="translate(1 1.5) scale(.7)" ${stroke(2.3, brand)}>${valley}</g>
      <g font-family="Figtree" font-weight="700" font-size="11" fill="${navy}">
        <text x="29" y="11">Greyvale</text><text x="29" y="22">Market</text></g>
    </svg>`,
  BRIZO_LOGO: `
    <svg width="180" height="75" viewBox="0 0 60 25">
      <path d="M1 10.5h3.5M1.5 15.5h2.5M7.7 8h8.6l1.2 11.5H6.5zM9.8 8a2.2 2.2 0 0 1 4.4 0" ${stroke(1.7, '#b4551d')} />
      <text x="20.5" y="18.8" font-family="Figtree" font-weight="700" font-size="16" fill="#b4551d">brizo</text>
    </svg>`,
  NORRA_ICON_IMAGE: `
    <svg width="78" height="78" viewBox="0 0 26 26">
      <path d="M13 2a11 11 0 0 1 0 22H4a2 2 0 0 1-2-2v-9A11 11 0 0 1 13 2z" fill="${brand}" />
      <path d="M8 11.5v3M13 8v10M18 11.5v3" ${stroke(2, '#fff')} />
    </svg>`,
};
