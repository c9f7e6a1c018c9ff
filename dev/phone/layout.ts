/** Lays out the screen with the engine and the settings that React Native uses on phones. */
import Yoga, {
  Align,
  BoxSizing,
  Direction,
  Display,
  Edge,
  Errata,
  FlexDirection,
  Gutter,
  Justify,
  MeasureMode,
  Overflow,
  PositionType,
  Wrap,
  type Node as YogaNode,
} from 'yoga-layout';
import { type Frame, isInput, isModal, isText, type Node, type Properties, pageOf, type Screen } from './nodes';
import { lineHeightOf, typeset } from './typesetting';

type Length = number | 'auto' | `${number}%`;
type Set = (node: YogaNode, value: never) => void;

const align: Readonly<Record<string, Align>> = {
  auto: Align.Auto,
  'flex-start': Align.FlexStart,
  center: Align.Center,
  'flex-end': Align.FlexEnd,
  stretch: Align.Stretch,
  baseline: Align.Baseline,
  'space-between': Align.SpaceBetween,
  'space-around': Align.SpaceAround,
  'space-evenly': Align.SpaceEvenly,
};

/** Properties with a fixed set of keywords. */
const choices: Readonly<Record<string, readonly [Readonly<Record<string, number>>, Set]>> = {
  alignContent: [align, (node, value) => node.setAlignContent(value)],
  alignItems: [align, (node, value) => node.setAlignItems(value)],
  alignSelf: [align, (node, value) => node.setAlignSelf(value)],
  direction: [
    { inherit: Direction.Inherit, ltr: Direction.LTR, rtl: Direction.RTL },
    (node, value) => node.setDirection(value),
  ],
  display: [
    { flex: Display.Flex, none: Display.None, contents: Display.Contents },
    (node, value) => node.setDisplay(value),
  ],
  flexDirection: [
    {
      column: FlexDirection.Column,
      'column-reverse': FlexDirection.ColumnReverse,
      row: FlexDirection.Row,
      'row-reverse': FlexDirection.RowReverse,
    },
    (node, value) => node.setFlexDirection(value),
  ],
  flexWrap: [
    { nowrap: Wrap.NoWrap, wrap: Wrap.Wrap, 'wrap-reverse': Wrap.WrapReverse },
    (node, value) => node.setFlexWrap(value),
  ],
  justifyContent: [
    {
      'flex-start': Justify.FlexStart,
      center: Justify.Center,
      'flex-end': Justify.FlexEnd,
      'space-between': Justify.SpaceBetween,
      'space-around': Justify.SpaceAround,
      'space-evenly': Justify.SpaceEvenly,
    },
    (node, value) => node.setJustifyContent(value),
  ],
  overflow: [
    { visible: Overflow.Visible, hidden: Overflow.Hidden, scroll: Overflow.Scroll },
    (node, value) => node.setOverflow(value),
  ],
  position: [
    { static: PositionType.Static, relative: PositionType.Relative, absolute: PositionType.Absolute },
    (node, value) => node.setPositionType(value),
  ],
  boxSizing: [
    { 'border-box': BoxSizing.BorderBox, 'content-box': BoxSizing.ContentBox },
    (node, value) => node.setBoxSizing(value),
  ],
};

const edges: Readonly<Record<string, Edge>> = {
  '': Edge.All,
  Horizontal: Edge.Horizontal,
  Inline: Edge.Horizontal,
  Vertical: Edge.Vertical,
  Block: Edge.Vertical,
  Left: Edge.Left,
  Right: Edge.Right,
  Top: Edge.Top,
  BlockStart: Edge.Top,
  Bottom: Edge.Bottom,
  BlockEnd: Edge.Bottom,
  Start: Edge.Start,
  InlineStart: Edge.Start,
  End: Edge.End,
  InlineEnd: Edge.End,
};

/** Properties that take a number of points or a percentage. */
const lengths: Readonly<Record<string, Set>> = {
  flex: (node, value) => node.setFlex(value),
  flexGrow: (node, value) => node.setFlexGrow(value),
  flexShrink: (node, value) => node.setFlexShrink(value),
  flexBasis: (node, value) => node.setFlexBasis(value),
  aspectRatio: (node, value) => node.setAspectRatio(value),
  width: (node, value) => node.setWidth(value),
  height: (node, value) => node.setHeight(value),
  minWidth: (node, value) => node.setMinWidth(value),
  minHeight: (node, value) => node.setMinHeight(value),
  maxWidth: (node, value) => node.setMaxWidth(value),
  maxHeight: (node, value) => node.setMaxHeight(value),
  gap: (node, value) => void node.setGap(Gutter.All, value),
  rowGap: (node, value) => void node.setGap(Gutter.Row, value),
  columnGap: (node, value) => void node.setGap(Gutter.Column, value),
  ...Object.fromEntries(
    Object.entries(edges).flatMap(([name, edge]): [string, Set][] => [
      [`margin${name}`, (node, value) => node.setMargin(edge, value)],
      [`padding${name}`, (node, value) => node.setPadding(edge, value)],
      [`border${name}Width`, (node, value) => node.setBorder(edge, value)],
      [name === '' ? 'inset' : `inset${name}`, (node, value) => node.setPosition(edge, value)],
      ...(/^(Left|Right|Top|Bottom|Start|End)$/.test(name)
        ? [[name.toLowerCase(), (node, value) => node.setPosition(edge, value)] satisfies [string, Set]]
        : []),
    ]),
  ),
};

/** The default padding of Android's text fields, in points. */
const androidInputPadding: Readonly<Record<string, number>> = { Start: 4, End: 4, Top: 10, Bottom: 11 };

export function computeLayout(roots: readonly Node[], screen: Screen, onProblem: (problem: string) => void) {
  const frames = new Map<Node, Frame>();
  const config = Yoga.Config.create();
  config.setErrata(Errata.All);
  config.setUseWebDefaults(false);
  config.setPointScaleFactor(screen.scale);

  function style(yoga: YogaNode, props: Properties): void {
    for (const [name, value] of Object.entries(props)) {
      if (value === null || value === undefined) continue;
      const choice = choices[name];
      const set = lengths[name];
      const chosen = choice ? choice[0][String(value)] : (value as Length);
      if (choice && chosen !== undefined) choice[1](yoga, chosen as never);
      else if (set && (typeof value === 'number' || /^(auto|-?[\d.]+%)$/.test(String(value))))
        set(yoga, value as never);
      else if (set || choice) onProblem(`${name}: ${value}`);
    }
  }

  function build(node: Node): YogaNode {
    const { kind, props, children } = node;
    const yoga = Yoga.Node.create(config);
    style(yoga, props);
    if (isModal(node)) {
      yoga.setPositionType(PositionType.Absolute);
      yoga.setWidth(screen.width);
      yoga.setHeight(screen.height);
    }
    if (isText(node)) {
      yoga.setMeasureFunc((width, mode) => {
        const { width: wanted, height } = typeset(node, screen, mode === MeasureMode.Undefined ? Infinity : width);
        const roundUp = (length: number) => Math.ceil(length * screen.scale - 0.001) / screen.scale;
        return {
          width: mode === MeasureMode.Exactly ? width : Math.min(roundUp(wanted), width || Infinity),
          height: roundUp(height),
        };
      });
      return yoga;
    }
    if (isInput(node)) {
      if (screen.platform === 'android' && props.padding === undefined)
        for (const [edge, padding] of Object.entries(androidInputPadding)) {
          const axis = edge === 'Top' || edge === 'Bottom' ? 'Vertical' : 'Horizontal';
          if (props[`padding${edge}`] === undefined && props[`padding${axis}`] === undefined)
            yoga.setPadding(edges[edge] as Edge, padding);
        }
      yoga.setMeasureFunc((width) => ({ width: width || 0, height: lineHeightOf(props, screen) }));
      return yoga;
    }
    if (kind === 'RCTSwitch' || kind === 'AndroidSwitch')
      yoga.setMeasureFunc(() => (screen.platform === 'ios' ? { width: 51, height: 31 } : { width: 47, height: 27 }));
    else for (const [index, child] of children.entries()) yoga.insertChild(build(child), index);
    return yoga;
  }

  function read(node: Node, yoga: YogaNode): void {
    const { left: x, top: y, width, height } = yoga.getComputedLayout();
    frames.set(node, { x, y, width, height });
    for (let index = 0; index < yoga.getChildCount(); index += 1)
      read(node.children[index] as Node, yoga.getChild(index));
  }

  const page = pageOf(screen);
  const window = Yoga.Node.create(config);
  window.setWidth(page.width);
  window.setHeight(page.height);
  for (const [index, root] of roots.entries()) window.insertChild(build(root), index);
  window.calculateLayout(page.width, page.height, screen.isRTL ? Direction.RTL : Direction.LTR);
  for (const [index, root] of roots.entries()) read(root, window.getChild(index));
  window.freeRecursive();
  config.free();
  return frames;
}
