/** Breaks texts into lines by the metrics of the font that the chain's app would bring. */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import opentype, { type Font } from 'opentype.js';
import type { Node, Properties, Screen } from './nodes';

export type Piece = { readonly text: string; readonly x: number; readonly width: number; readonly look: Look };
export type Line = { readonly y: number; readonly height: number; readonly width: number; readonly pieces: Piece[] };
export type Paragraph = { readonly width: number; readonly height: number; readonly lines: readonly Line[] };
export type Look = {
  readonly family: string;
  readonly weight: number;
  readonly isItalic: boolean;
  readonly size: number;
  readonly lineHeight: number | undefined;
  readonly letterSpacing: number;
  readonly color: unknown;
  readonly decoration: string | undefined;
};

const require = createRequire(import.meta.url);
const fonts = new Map<string, Font>();

function fontOf({ weight, isItalic }: Pick<Look, 'weight' | 'isItalic'>): Font {
  const name = `${weight}-${isItalic ? 'italic' : 'normal'}`;
  const known = fonts.get(name);
  if (known) return known;
  const { buffer, byteOffset, byteLength } = readFileSync(
    require.resolve(`@fontsource/figtree/files/figtree-latin-${name}.woff`),
  );
  const font = opentype.parse(buffer.slice(byteOffset, byteOffset + byteLength));
  fonts.set(name, font);
  return font;
}

const weights: Readonly<Record<string, number>> = { normal: 400, bold: 700 };

/** A family of the chain's is one weight; others are chosen by `fontWeight`. */
function faceOf(props: Properties): Pick<Look, 'family' | 'weight' | 'isItalic'> {
  const family = String(props.fontFamily ?? 'system');
  const chosen = weights[String(props.fontWeight)] ?? (Number(props.fontWeight) || 400);
  const weight = /bold/i.test(family) ? 700 : /medium/i.test(family) ? 500 : Math.min(800, Math.max(400, chosen));
  return { family, weight, isItalic: /italic/i.test(family) || props.fontStyle === 'italic' };
}

const widths = new Map<string, number>();

function widthOf(text: string, look: Look): number {
  const key = `${look.weight}${look.isItalic}${look.size} ${look.letterSpacing} ${text}`;
  const known = widths.get(key);
  if (known !== undefined) return known;
  const width = fontOf(look).getAdvanceWidth(text, look.size) + look.letterSpacing * text.length;
  widths.set(key, width);
  return width;
}

export function lookOf(props: Properties, { fontScale }: Screen): Look {
  const limit = Number(props.maxFontSizeMultiplier) || Number.POSITIVE_INFINITY;
  const scale = props.allowFontScaling === false ? 1 : Math.min(fontScale, limit);
  return {
    ...faceOf(props),
    size: Number(props.fontSize ?? 14) * scale,
    lineHeight: typeof props.lineHeight === 'number' ? props.lineHeight * scale : undefined,
    letterSpacing: Number(props.letterSpacing ?? 0),
    color: props.color,
    decoration: props.textDecorationLine as string | undefined,
  };
}

const attributes =
  /^(font|lineHeight$|letterSpacing$|color$|textDecorationLine$|allowFontScaling$|maxFontSizeMultiplier$|textTransform$)/;

type Run = { text: string; look: Look };

/** Texts inside a text take over what they do not set themselves. */
function runsOf(node: Node, screen: Screen, inherited: Properties = {}): Run[] {
  const own = Object.entries(node.props).filter(([name, value]) => value != null && attributes.test(name));
  const props = { ...inherited, ...Object.fromEntries(own) };
  return node.children.flatMap((child) => {
    if (child.kind === 'RCTRawText') return [{ text: String(child.props.text), look: lookOf(props, screen) }];
    if (child.kind === 'RCTVirtualText') return runsOf(child, screen, props);
    throw new Error(`A ${child.kind} inside a text`);
  });
}

/** Words with the spaces behind them, and line ends. */
const words = /\n|[^\s-]*(?:-+|[^\S\n]+|(?=\n)|$)/g;

export function typeset(node: Node, screen: Screen, maxWidth: number): Paragraph {
  const runs = runsOf(node, screen);
  const limit = Number(node.props.numberOfLines) || Number.POSITIVE_INFINITY;
  const lines: Run[][] = [[]];
  let width = 0;
  let isCut = false;
  for (const { text, look } of runs) {
    for (const [word] of text.matchAll(words)) {
      if (!word) continue;
      const current = lines.at(-1) as Run[];
      const visible = widthOf(word.trimEnd(), look);
      if (word === '\n' || (width + visible > maxWidth + 0.01 && current.length > 0)) {
        if (lines.length >= limit) {
          isCut = true;
          if (word !== '\n') current.push({ text: word, look });
          break;
        }
        lines.push(word === '\n' ? [] : [{ text: word, look }]);
        width = word === '\n' ? 0 : widthOf(word, look);
      } else {
        current.push({ text: word, look });
        width += widthOf(word, look);
      }
    }
    if (isCut) break;
  }
  return place(lines, runs[0]?.look ?? lookOf(node.props, screen), screen, maxWidth);
}

function place(lines: readonly Run[][], first: Look, { platform }: Screen, maxWidth: number): Paragraph {
  let y = 0;
  const placed = lines.map((runs): Line => {
    let x = 0;
    const pieces: Piece[] = [];
    const all = joined(runs);
    for (const { text, look } of all) {
      const shown = pieces.length === all.length - 1 ? text.trimEnd() : text;
      const fitted = x + widthOf(shown, look) > maxWidth + 0.01 ? shorten(shown, look, maxWidth - x) : shown;
      const width = widthOf(fitted, look);
      pieces.push({ text: fitted, x, width, look });
      x += width;
    }
    const looks = pieces.length > 0 ? pieces.map(({ look }) => look) : [first];
    const line = { y, height: Math.max(...looks.map(naturalHeight)), width: x, pieces };
    y += line.height;
    return line;
  });
  // Without a line height Android leaves room for the font's tallest letters above the first line and below the last.
  const room = platform === 'android' && first.lineHeight === undefined ? roomOnAndroid(first) : 0;
  return { width: Math.max(0, ...placed.map((line) => line.width)), height: y + room, lines: placed };
}

function joined(runs: readonly Run[]): Run[] {
  const all: Run[] = [];
  for (const run of runs) {
    const last = all.at(-1);
    if (last?.look === run.look) last.text += run.text;
    else all.push({ ...run });
  }
  return all;
}

function shorten(text: string, look: Look, room: number): string {
  let end = text.length;
  while (end > 0 && widthOf(`${text.slice(0, end)}…`, look) > room) end -= 1;
  return `${text.slice(0, end).trimEnd()}…`;
}

function naturalHeight(look: Look): number {
  const { ascender, descender, unitsPerEm } = fontOf(look);
  return look.lineHeight ?? ((ascender - descender) / unitsPerEm) * look.size;
}

function roomOnAndroid(look: Look): number {
  const { ascender, descender, unitsPerEm, tables } = fontOf(look);
  const { yMax, yMin } = tables.head as unknown as { yMax: number; yMin: number };
  return ((Math.max(0, yMax - ascender) + Math.max(0, descender - yMin)) / unitsPerEm) * look.size;
}

export const lineHeightOf = (props: Properties, screen: Screen): number => {
  const look = lookOf(props, screen);
  return naturalHeight(look) + (screen.platform === 'android' && !look.lineHeight ? roomOnAndroid(look) : 0);
};
