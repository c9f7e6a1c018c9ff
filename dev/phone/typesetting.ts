/** Breaks text into lines, with the metrics of a font close to the one that the chain's app brings. */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import opentype, { type Font } from 'opentype.js';
import type { Node, Properties, Screen } from './nodes';

export type Piece = {
  readonly text: string;
  readonly x: number;
  readonly width: number;
  readonly textStyle: TextStyle;
};
export type Line = { readonly y: number; readonly height: number; readonly width: number; readonly pieces: Piece[] };
export type Paragraph = { readonly width: number; readonly height: number; readonly lines: readonly Line[] };
export type TextStyle = {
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

function fontOf({ weight, isItalic }: Pick<TextStyle, 'weight' | 'isItalic'>): Font {
  const name = `${weight}-${isItalic ? 'italic' : 'normal'}`;
  const cached = fonts.get(name);
  if (cached) return cached;
  const { buffer, byteOffset, byteLength } = readFileSync(
    require.resolve(`@fontsource/figtree/files/figtree-latin-${name}.woff`),
  );
  const font = opentype.parse(buffer.slice(byteOffset, byteOffset + byteLength));
  fonts.set(name, font);
  return font;
}

const weights: Readonly<Record<string, number>> = { normal: 400, bold: 700 };

/** The chain's font has one family name for each weight. Other fonts choose it by `fontWeight`. */
function faceOf(props: Properties): Pick<TextStyle, 'family' | 'weight' | 'isItalic'> {
  const family = String(props.fontFamily ?? 'system');
  const chosen = weights[String(props.fontWeight)] ?? (Number(props.fontWeight) || 400);
  const weight = /bold/i.test(family) ? 700 : /medium/i.test(family) ? 500 : Math.min(800, Math.max(400, chosen));
  return { family, weight, isItalic: /italic/i.test(family) || props.fontStyle === 'italic' };
}

const widths = new Map<string, number>();

function widthOf(text: string, textStyle: TextStyle): number {
  const key = `${textStyle.weight}${textStyle.isItalic}${textStyle.size} ${textStyle.letterSpacing} ${text}`;
  const cached = widths.get(key);
  if (cached !== undefined) return cached;
  const width = fontOf(textStyle).getAdvanceWidth(text, textStyle.size) + textStyle.letterSpacing * text.length;
  widths.set(key, width);
  return width;
}

export function textStyleOf(props: Properties, { fontScale }: Screen): TextStyle {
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

type Run = { text: string; textStyle: TextStyle };

/** Splits nested text into runs of one style each. Inner text inherits what it doesn't set itself. */
function runsOf(node: Node, screen: Screen, inherited: Properties = {}): Run[] {
  const own = Object.entries(node.props).filter(([name, value]) => value != null && attributes.test(name));
  const props = { ...inherited, ...Object.fromEntries(own) };
  return node.children.flatMap((child) => {
    if (child.kind === 'RCTRawText') return [{ text: String(child.props.text), textStyle: textStyleOf(props, screen) }];
    if (child.kind === 'RCTVirtualText') return runsOf(child, screen, props);
    throw new Error(`A ${child.kind} inside a text`);
  });
}

/** Matches words with their trailing spaces, and line breaks. */
const words = /\n|[^\s-]*(?:-+|[^\S\n]+|(?=\n)|$)/g;

export function typeset(node: Node, screen: Screen, maxWidth: number): Paragraph {
  const runs = runsOf(node, screen);
  const limit = Number(node.props.numberOfLines) || Number.POSITIVE_INFINITY;
  const lines: Run[][] = [[]];
  let width = 0;
  let isTruncated = false;
  for (const { text, textStyle } of runs) {
    for (const [word] of text.matchAll(words)) {
      if (!word) continue;
      const current = lines.at(-1) as Run[];
      const visible = widthOf(word.trimEnd(), textStyle);
      if (word === '\n' || (width + visible > maxWidth + 0.01 && current.length > 0)) {
        if (lines.length >= limit) {
          isTruncated = true;
          if (word !== '\n') current.push({ text: word, textStyle });
          break;
        }
        lines.push(word === '\n' ? [] : [{ text: word, textStyle }]);
        width = word === '\n' ? 0 : widthOf(word, textStyle);
      } else {
        current.push({ text: word, textStyle });
        width += widthOf(word, textStyle);
      }
    }
    if (isTruncated) break;
  }
  return positionLines(lines, runs[0]?.textStyle ?? textStyleOf(node.props, screen), screen, maxWidth);
}

function positionLines(lines: readonly Run[][], first: TextStyle, { platform }: Screen, maxWidth: number): Paragraph {
  let y = 0;
  const placed = lines.map((runs): Line => {
    let x = 0;
    const pieces: Piece[] = [];
    const all = mergeRuns(runs);
    for (const { text, textStyle } of all) {
      const shown = pieces.length === all.length - 1 ? text.trimEnd() : text;
      const fitted = x + widthOf(shown, textStyle) > maxWidth + 0.01 ? truncate(shown, textStyle, maxWidth - x) : shown;
      const width = widthOf(fitted, textStyle);
      pieces.push({ text: fitted, x, width, textStyle });
      x += width;
    }
    const textStyles = pieces.length > 0 ? pieces.map(({ textStyle }) => textStyle) : [first];
    const line = { y, height: Math.max(...textStyles.map(naturalHeight)), width: x, pieces };
    y += line.height;
    return line;
  });
  // Without a line height, Android adds space for the font's tallest letters above the first line and below the last.
  const padding = platform === 'android' && first.lineHeight === undefined ? androidFontPadding(first) : 0;
  return { width: Math.max(0, ...placed.map((line) => line.width)), height: y + padding, lines: placed };
}

function mergeRuns(runs: readonly Run[]): Run[] {
  const all: Run[] = [];
  for (const run of runs) {
    const last = all.at(-1);
    if (last?.textStyle === run.textStyle) last.text += run.text;
    else all.push({ ...run });
  }
  return all;
}

function truncate(text: string, textStyle: TextStyle, maxWidth: number): string {
  let end = text.length;
  while (end > 0 && widthOf(`${text.slice(0, end)}…`, textStyle) > maxWidth) end -= 1;
  return `${text.slice(0, end).trimEnd()}…`;
}

function naturalHeight(textStyle: TextStyle): number {
  const { ascender, descender, unitsPerEm } = fontOf(textStyle);
  return textStyle.lineHeight ?? ((ascender - descender) / unitsPerEm) * textStyle.size;
}

function androidFontPadding(textStyle: TextStyle): number {
  const { ascender, descender, unitsPerEm, tables } = fontOf(textStyle);
  const { yMax, yMin } = tables.head as unknown as { yMax: number; yMin: number };
  return ((Math.max(0, yMax - ascender) + Math.max(0, descender - yMin)) / unitsPerEm) * textStyle.size;
}

export const lineHeightOf = (props: Properties, screen: Screen): number => {
  const textStyle = textStyleOf(props, screen);
  return (
    naturalHeight(textStyle) +
    (screen.platform === 'android' && !textStyle.lineHeight ? androidFontPadding(textStyle) : 0)
  );
};
