/**
 * The common style of all icons: outlines with round ends and joins, on a grid of 24 units with a margin of 3. Stroke
 * widths are in points on the screen, independent of the icon's size.
 */
export const colors = {
  brand: '#387d88',
  /** List title. */
  navy: '#183b55',
  /** Sheet titles and names of rows. */
  dark: '#373d3e',
  /** Second lines of rows. */
  quiet: '#6c7778',
  /** Section bars. */
  section: '#8b8b8b',
  /** Selected chips. */
  chip: '#007185',
  /** The selected list. */
  action: '#3c7fd6',
  warning: '#bb2c23',
  unavailable: '#879596',
  box: '#7b8788',
  tint: '#dceaec',
  tintedBox: '#8fb6bc',
} as const;

type OutlineStyle = {
  /** Width on the screen, in points. */
  width: number;
  height?: number;
  /** Width of the image file. By default, three pixels for each point. */
  pixels?: number;
  color: string;
  stroke?: number;
  fill?: string;
  /** The part of the drawing that fills the image. Needed only if the drawing's units aren't points. */
  part?: { x?: number; y?: number; width: number; height: number };
};

export function outline(drawing: string, style: OutlineStyle): string {
  const { width, height = width, pixels = 3 * width, color, fill = 'none' } = style;
  const { stroke = Math.max(width, height) < 14 ? 1.5 : 1.75 } = style;
  const part = { x: 0, y: 0, width, height, ...style.part };
  return `
    <svg width="${Math.round(pixels)}" height="${Math.round((pixels * height) / width)}"
      viewBox="${part.x} ${part.y} ${part.width} ${part.height}" fill="${fill}" stroke="${color}"
      stroke-width="${(stroke * part.width) / width}" stroke-linecap="round" stroke-linejoin="round">${drawing}</svg>`;
}

/** Draws an icon on the grid. */
export const icon = (
  width: number,
  color: string,
  drawing: string,
  style?: Pick<OutlineStyle, 'stroke' | 'fill' | 'pixels'>,
) => outline(drawing, { width, color, part: { width: 24, height: 24 }, ...style });

/** Drawings on the grid that several icons use. */
export const shapes = {
  plus: '<path d="M12 3.5v17M3.5 12h17" />',
  cross: '<path d="M5 5l14 14M19 5L5 19" />',
  tick: '<path d="M4.4 12.6l5.1 5.1L19.6 6.8" />',
  up: '<path d="M4.3 15.8L12 8.2l7.7 7.6" />',
  down: '<path d="M4.3 8.2l7.7 7.6 7.7-7.6" />',
  toStart: '<path d="M15.8 4.3L8.2 12l7.6 7.7" />',
  toEnd: '<path d="M8.2 4.3l7.6 7.7-7.6 7.7" />',
  bin: `
    <path d="M3.9 6.4h16.2M9.3 6.4V4.9a1 1 0 0 1 1-1h3.4a1 1 0 0 1 1 1v1.5" />
    <path d="M5.9 6.4l.9 12.8a1 1 0 0 0 1 .9h8.4a1 1 0 0 0 1-.9l.9-12.8M10 10.3v6M14 10.3v6" />`,
  pin: `
    <path d="M12 20.1c3.2-2.8 6.2-6.2 6.2-10a6.2 6.2 0 1 0-12.4 0c0 3.8 3 7.2 6.2 10z" />
    <circle cx="12" cy="10.1" r="2.2" />`,
  basketWithPlus: `
    <path d="M3.9 9.8h16.2l-1.5 8.7a2 2 0 0 1-2 1.6H7.4a2 2 0 0 1-2-1.6zM7.3 9.8l2.6-5.9M16.7 9.8l-2.6-5.9" />
    <path d="M12 12.4v5M9.5 14.9h5" />`,
  microphone: `
    <rect x="9" y="3.9" width="6" height="10.2" rx="3" />
    <path d="M5.9 11.3a6.1 6.1 0 0 0 12.2 0M12 17.4v2.7M9 20.1h6" />`,
  keyboard: `
    <rect x="3.9" y="6.3" width="16.2" height="11.4" rx="2" />
    <path d="M7.5 10h.01M10.5 10h.01M13.5 10h.01M16.5 10h.01M8.7 14.2h6.6" />`,
  listWithPlus: '<path d="M3.9 6.2h16.2M3.9 12h8.5M3.9 17.8h5.5M16.9 13.3v6.8M13.5 16.7h6.8" />',
  friends: `
    <circle cx="9.3" cy="8" r="3.5" /><path d="M3.9 19.7c0-3.4 2.2-5.6 5.4-5.6s5.4 2.2 5.4 5.6M15 4.8a3.5 3.5 0 0 1 0 6.4" />
    <path d="M17.2 14.5c1.8.8 2.9 2.7 2.9 5.2" />`,
  shop: `
    <path d="M5.3 12.6v6.5a1 1 0 0 0 1 1h11.4a1 1 0 0 0 1-1v-6.5M9.8 20.1v-4.5h4.4v4.5" />
    <path d="M3.9 9.3l2-5.4h12.2l2 5.4a2.7 2.7 0 0 1-5.4 0 2.7 2.7 0 0 1-5.4 0 2.7 2.7 0 0 1-5.4 0z" />`,
  question: `
    <circle cx="12" cy="12" r="9" /><path d="M9.4 9.6a2.7 2.7 0 0 1 5.3.7c0 1.8-2.6 2.2-2.6 3.9M12 17.2h.01" />`,
  heart: '<path d="M12 18.9l-6.8-6.8A4.1 4.1 0 1 1 12 7.94a4.1 4.1 0 1 1 6.8 4.16z" />',
} as const;

/** The share symbol of iOS. It fills its 17 × 23 points without a margin. */
export const shareSign = `
  <path d="M5.2 8.1H2.4A1.5 1.5 0 0 0 .9 9.6v11a1.5 1.5 0 0 0 1.5 1.5h12.2a1.5 1.5 0 0 0 1.5-1.5v-11a1.5 1.5 0 0
    0-1.5-1.5h-2.8M8.5 14.6V1.3M4.7 5.1l3.8-3.8 3.8 3.8" />`;

/** A checkbox, 21 points wide. Its edges lie on whole pixels, or they would look blurred. */
export function checkBox(isTicked: boolean, pixels = 63, width = 21): string {
  const point = pixels / width;
  const line = Math.round(1.7 * point);
  const inset = 1 + line / 2;
  const side = pixels - 2 * inset;
  const middle = pixels / 2;
  const tick = `M${middle - 4.7 * point} ${middle + 0.3 * point}l${3.2 * point} ${3.3 * point} ${6.3 * point} ${-6.8 * point}`;
  return outline(
    `<rect x="${inset}" y="${inset}" width="${side}" height="${side}" rx="${4 * point}" />
    ${isTicked ? `<path d="${tick}" fill="none" stroke="${colors.brand}" stroke-width="${2 * point}" />` : ''}`,
    {
      width: pixels,
      pixels,
      stroke: line,
      ...(isTicked ? { color: colors.tintedBox, fill: colors.tint } : { color: colors.box, fill: '#fff' }),
    },
  );
}
