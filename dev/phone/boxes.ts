/** Finds views on the laid-out screen, by name or by position. */
import { type Box, type Frame, isModal, isText, type Node, type Point, textsOf } from './nodes';

type Boxes = readonly Box[];

/** Finds a view by test id, else by label, else by text. Of several, returns the last: it lies on top. */
export const findBox = (boxes: Boxes, name: string): Box | undefined =>
  boxes.findLast(({ node }) => node.props.testID === name) ??
  boxes.findLast(({ node }) => node.props.accessibilityLabel === name) ??
  boxes.findLast(({ node }) => isText(node) && textsOf(node).join('') === name);

export const centerOf = ({ page, width, height }: Box): Point => ({ x: page.x + width / 2, y: page.y + height / 2 });

/** Returns the topmost view that takes a touch there. Skips clipped and click-through views, and all behind a modal. */
export function findTouchTarget(boxes: Boxes, point: Point): Box | undefined {
  const layer = boxes.findLast(({ node }) => isModal(node));
  const clips = new Map(boxes.filter(({ node }) => /hidden|scroll/.test(String(node.props.overflow))).map(entryOf));
  const isIn = (box: Box) => isWithin(point, { ...box.page, width: box.width, height: box.height });
  const takesTouches = ({ node, path }: Box) =>
    !/^(none|box-none)$/.test(String(node.props.pointerEvents)) &&
    !path.some(({ props }) => /^(none|box-only)$/.test(String(props.pointerEvents))) &&
    path.every(({ handle }) => isIn(clips.get(handle) ?? { ...everywhere, node, path })) &&
    (!layer || path.includes(layer.node));
  return boxes.findLast((box) => isIn(box) && takesTouches(box));
}

const entryOf = (box: Box) => [box.node.handle, box] as const;
const everywhere = { x: 0, y: 0, page: { x: -1e5, y: -1e5 }, width: 2e5, height: 2e5 };

const isWithin = ({ x, y }: Point, frame: Frame) =>
  x >= frame.x && x < frame.x + frame.width && y >= frame.y && y < frame.y + frame.height;

type Translation = { readonly translateX?: number; readonly translateY?: number };

/** Returns how far a transform moves a view from its layout position. */
export function translationOf({ props }: Node): Point {
  const moves: readonly Translation[] = Array.isArray(props.transform) ? props.transform : [];
  return {
    x: moves.reduce((sum, { translateX = 0 }) => sum + translateX, 0),
    y: moves.reduce((sum, { translateY = 0 }) => sum + translateY, 0),
  };
}
