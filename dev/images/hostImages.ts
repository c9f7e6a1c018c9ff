import { hostIcons } from './hostIcons';
import { valley } from './logos';
import { phoneWithList } from './phoneWithList';

/** Replacements for the chain's own images, which we may not use. They have the same sizes. */
export const hostImages = {
  hillsAtDusk: hills(['#183b55', '#255d6f', '#2b6c79'], '<circle cx="318" cy="117" r="54" fill-opacity="0.07" />'),
  hillsAtDawn: hills(['#2b6c79', '#255d6f', '#183b55'], '<circle cx="312" cy="99" r="45" fill-opacity="0.07" />'),
  phoneWithList,
  logo: `
    <svg width="362" height="94" viewBox="0 0 181 47">
      <g transform="translate(2 7)" fill="none" stroke="#fff" stroke-width="2.3" stroke-linecap="round">${valley}</g>
      <g fill="#fff" font-family="Figtree">
        <text x="43.5" y="21.2" font-size="16.5" font-weight="700">Greyvale Market</text>
        <text x="43.5" y="38" font-size="13" fill-opacity="0.85">with Corvane</text>
      </g>
    </svg>`,
  ...hostIcons,
};

function hills(sky: readonly string[], moon: string): string {
  return `
    <svg width="750" height="1334" viewBox="0 0 390 694" preserveAspectRatio="none">
      <g transform="translate(-4 2) rotate(-30)">${bands(sky, 796)}</g>
      <g fill="#fff" fill-opacity="0.06">
        ${moon}
        <path d="M0 334C38 304 70 287 103 287c62 0 84 61 128 61s88-57 146-57q7 0 13 1v402H0z" />
        <path d="M0 423c140-27 160-85 239-85 44 0 90 41 151 67v289H0z" />
        <path d="M0 509c38-32 70-55 110-55 66 0 97 79 141 79 48 0 92-51 139-63v224H0z" />
        <path d="M0 599c150-34 167-63 230-63 44 0 100 34 160 50v108H0z" />
      </g>
    </svg>`;
}

/**
 * Draws a vertical gradient as overlapping bands. Browsers dither their own gradients, which makes the file four times
 * as large.
 */
function bands(colors: readonly string[], length: number): string {
  const count = 64;
  return Array.from({ length: count }, (_, band) => {
    const position = (band / (count - 1)) * (colors.length - 1);
    const from = Math.min(Math.floor(position), colors.length - 2);
    const share = Math.round((position - from) * 100);
    const color = `color-mix(in srgb, ${colors[from + 1]} ${share}%, ${colors[from]})`;
    return `<rect x="-800" y="${(band * length) / count}" width="1600" height="${length}" fill="${color}" />`;
  }).join('');
}
