/** Converts the laid-out screen to HTML with absolutely positioned boxes: one device pixel is one CSS pixel. */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { isInput, isModal, isText, type Node, type Point, type Properties, pageOf } from './nodes';
import type { Renderer } from './renderer';
import { type Line, type TextStyle, textStyleOf, typeset } from './typesetting';

type Styles = Readonly<Record<string, string | undefined>>;
type Gradient = { colorStops?: readonly { color: unknown }[] };
type Shadow = { offsetX: number; offsetY: number; blurRadius?: number; spreadDistance?: number; color?: unknown };

const escaped = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/"/g, '&quot;');
const box = (styles: Styles, content: string) => {
  const list = Object.entries(styles).filter(([, value]) => value);
  return `<b style="${escaped(list.map(([name, value]) => `${name}:${value}`).join(';'))}">${content}</b>`;
};
const sides = ['Top', 'Right', 'Bottom', 'Left'] as const;
const corners = ['TopLeft', 'TopRight', 'BottomRight', 'BottomLeft'] as const;

function colorOf(value: unknown): string | undefined {
  if (typeof value !== 'number') return undefined;
  const argb = value >>> 0;
  return `rgba(${(argb >> 16) & 255},${(argb >> 8) & 255},${argb & 255},${(argb >>> 24) / 255})`;
}

export function toHtml(renderer: Renderer): string {
  const { screen } = renderer;
  const [left, right] = screen.isRTL ? ['End', 'Start'] : ['Start', 'End'];
  const px = (points: unknown) =>
    typeof points === 'number' ? `${Math.round(points * screen.scale * 100) / 100}px` : undefined;
  /** Modal windows, rendered above the page. */
  const windows: string[] = [];

  /** Returns the value of one side or corner, under either of its names, or the value for all sides. */
  const valueAt = (props: Properties, before: string, place: string, after: string) =>
    props[before + place.replace('Left', left).replace('Right', right) + after] ??
    props[before + place + after] ??
    props[before + after];

  function viewStyleOf(props: Properties): Styles {
    const gradients = (props.experimental_backgroundImage ?? []) as readonly Gradient[];
    const shadows = (Array.isArray(props.boxShadow) ? props.boxShadow : []) as readonly Shadow[];
    const moves = (Array.isArray(props.transform) ? props.transform : []) as readonly Record<string, unknown>[];
    return {
      background: colorOf(props.backgroundColor),
      'background-image': gradients
        .map(({ colorStops = [] }) => `linear-gradient(${colorStops.map(({ color }) => colorOf(color))})`)
        .join(),
      'border-width': sides.map((side) => px(valueAt(props, 'border', side, 'Width') ?? 0)).join(' '),
      'border-color': sides.map((side) => colorOf(valueAt(props, 'border', side, 'Color')) ?? '#000').join(' '),
      'border-radius': corners.map((corner) => px(valueAt(props, 'border', corner, 'Radius') ?? 0)).join(' '),
      'box-shadow': shadows
        .map(({ offsetX, offsetY, blurRadius = 0, spreadDistance = 0, color }) =>
          [px(offsetX), px(offsetY), px(blurRadius), px(spreadDistance), colorOf(color)].join(' '),
        )
        .join(),
      opacity: props.opacity === undefined ? undefined : String(props.opacity),
      transform: moves
        .flatMap((move) => Object.entries(move))
        .map(([name, by]) => `${name}(${name.startsWith('translate') ? px(by) : by})`)
        .join(' '),
      overflow: /hidden|scroll/.test(String(props.overflow)) ? 'hidden' : undefined,
      'z-index': String(props.zIndex ?? 0),
    };
  }

  function view(node: Node, origin: Point): string {
    const frame = renderer.boxOf(node);
    const { props } = node;
    if (!frame || props.display === 'none') return '';
    const { x, y } = isModal(node) ? frame.page : frame;
    const at = { left: px(x - origin.x), top: px(y - origin.y) };
    return box(
      { ...viewStyleOf(props), ...at, width: px(frame.width), height: px(frame.height) },
      contentOf(node, frame.width, frame.height) ?? childrenOf(node),
    );
  }

  function childrenOf(node: Node): string {
    const { x, y } = renderer.scrollOf(node);
    const border = (side: string) => Number(valueAt(node.props, 'border', side, 'Width') ?? 0);
    const origin = { x: x + border('Left'), y: y + border('Top') };
    return node.children
      .map((child) => {
        if (!isModal(child)) return view(child, origin);
        windows.push(view(child, { x: 0, y: 0 }));
        return '';
      })
      .join('');
  }

  function contentOf(node: Node, width: number, height: number): string | undefined {
    const { kind, props } = node;
    const rounded = { inset: '0', 'border-radius': '99px' };
    if (isText(node)) return text(node, width);
    if (isInput(node)) return input(props, height);
    if (kind.includes('Image')) return image(props);
    if (kind.endsWith('Switch'))
      return box({ ...rounded, background: props.value || props.on ? '#34c759' : '#ddd' }, '');
    if (/Activity|ProgressBar/.test(kind)) return box({ ...rounded, border: `${px(3)} dotted #999` }, '');
    return undefined;
  }

  const fontOf = ({ size, weight, isItalic, color, letterSpacing, decoration }: TextStyle): Styles => ({
    font: `${isItalic ? 'italic ' : ''}${weight} ${px(size)} Figtree`,
    color: colorOf(color) ?? '#000',
    'letter-spacing': px(letterSpacing),
    'text-decoration': decoration,
    'white-space': 'pre',
  });

  function text(node: Node, width: number): string {
    const { props } = node;
    const padding = (side: string) =>
      Number(valueAt(props, 'padding', side, '') ?? props[`padding${/o/.test(side) ? 'Vertical' : 'Horizontal'}`] ?? 0);
    const inner = width - padding('Left') - padding('Right');
    const align = String(props.textAlign ?? 'auto');
    /** The share of the free space that lies left of the line. */
    const free = align === 'center' ? 0.5 : align === 'right' || (align === 'auto' && screen.isRTL) ? 1 : 0;
    const renderLine = (line: Line) =>
      line.pieces.map((piece) => {
        const place = {
          left: px(padding('Left') + (inner - line.width) * free + piece.x),
          top: px(padding('Top') + line.y),
          'line-height': px(line.height),
        };
        return box({ ...fontOf(piece.textStyle), ...place }, escaped(piece.text));
      });
    return typeset(node, screen, inner).lines.flatMap(renderLine).join('');
  }

  function input(props: Properties, height: number): string {
    const start = Number(props.paddingStart ?? props.paddingHorizontal ?? props.padding ?? 0);
    const color = props.text ? props.color : props.placeholderTextColor;
    const textStyle = fontOf({ ...textStyleOf(props, screen), color });
    const place = { [screen.isRTL ? 'right' : 'left']: px(start), 'line-height': px(height) };
    return box({ ...textStyle, ...place }, escaped(String(props.text || props.placeholder || '')));
  }

  const { y } = pageOf(screen);
  const page = renderer.boxes().map(({ node, path }) => (path.length === 0 ? view(node, { x: 0, y: -y }) : ''));
  const bar = (height: number, edge: string) =>
    box({ [edge]: '0', width: px(screen.width), height: px(height), background: 'rgba(0,0,0,.12)' }, '');
  const bars = [bar(screen.bars.top, 'top'), bar(screen.bars.bottom, 'bottom')];
  return `<style>${createStyleSheet()}</style>${[...page, ...windows, ...bars].join('')}`;
}

function image({ source, src, resizeMode }: Properties): string {
  const [first] = [source ?? src].flat() as readonly ({ uri?: string } | undefined)[];
  const fit = resizeMode === 'stretch' ? 'fill' : String(resizeMode ?? 'cover');
  return first?.uri ? `<img src="${escaped(first.uri)}" style="width:100%;height:100%;object-fit:${fit}">` : '';
}

function createStyleSheet(): string {
  const { resolve } = createRequire(import.meta.url);
  const face = (weight: number, style: string) => {
    const file = resolve(`@fontsource/figtree/files/figtree-latin-${weight}-${style}.woff2`);
    const data = readFileSync(file).toString('base64');
    return `@font-face{font-family:Figtree;font-weight:${weight};font-style:${style};src:url(data:font/woff2;base64,${data})}`;
  };
  const faces = [400, 500, 700].flatMap((weight) => [face(weight, 'normal'), face(weight, 'italic')]);
  // Phones place letters at fractions of a pixel. Browsers need `geometricPrecision` for that.
  return `${faces.join('')}body{margin:0;text-rendering:geometricPrecision}
    b{position:absolute;box-sizing:border-box;isolation:isolate;border:0 solid}`;
}
