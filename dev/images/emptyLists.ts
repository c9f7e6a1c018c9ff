import { colors } from './outlines';

const { brand } = colors;
const paleLine = '#a9c9ce';

const onDisc = (drawing: string, ground = '') => `
  <svg width="450" height="450" viewBox="0 0 150 150" fill="none" stroke="${brand}" stroke-width="4" stroke-linecap="round"
    stroke-linejoin="round">${ground}<circle cx="75" cy="75" r="70" fill="#e9f2f3" stroke="none" />${drawing}</svg>`;

export const emptyBasket = onDisc(`
  <path d="M34 65l7.5 39.5A5 5 0 0 0 46.5 109h57a5 5 0 0 0 5-4.5L116 65z" fill="#fff" />
  <path d="M30 65h90M46.5 63.5L62 37.5M103.5 63.5L88 37.5" />
  <path d="M58 79l2 17M75 79v17M92 79l-2 17" stroke="${paleLine}" />`);

/** On white: it is a JPEG, which can't be transparent. */
export const emptyPaper = onDisc(
  `<path d="M50 35h50a5 5 0 0 1 5 5v70a5 5 0 0 1-5 5H50a5 5 0 0 1-5-5V40a5 5 0 0 1 5-5z" fill="#fff" />
  <path d="M64 47v14M57 54h14M79 54h14" />
  <path d="M57 76h36M57 90h36" stroke="${paleLine}" />`,
  '<path d="M0 0h150v150H0z" fill="#fff" stroke="none" />',
);
