/** Layout rules that every page must keep on every phone. */
import { isNumber } from '~/sdk/model/typeGuards';
import { type Box, isScrollView, isText, type Node } from './nodes';
import type { Renderer } from './renderer';
import { typeset } from './typesetting';

const MIN_TOUCH_SIZE = 44;
const nameOf = ({ props, children, kind }: Node): string =>
  kind === 'RCTRawText' ? String(props.text) : String(props.accessibilityLabel ?? children.map(nameOf).join(''));

/** Android paints the background of selected text in this color, and the text itself stays dark. */
const hasUnreadableSelection = ({ kind, props }: Node) => kind === 'AndroidTextInput' && props.selectionColor != null;

const isArrow = ({ props: { transform } }: Node) =>
  Array.isArray(transform) && transform.some(({ rotate }) => rotate === '45deg');

const isControl = ({ props }: Node) =>
  props.accessible === true && /button|checkbox|link/.test(String(props.role ?? props.accessibilityRole));

export function findBrokenRules(renderer: Renderer): string[] {
  const { screen, problems } = renderer;
  const boxes = renderer.boxes();
  const { top, bottom } = screen.bars;

  function check(box: Box): (string | false)[] {
    const { node, path, width, height, page } = box;
    const name = `"${nameOf(node).slice(0, 60)}"`;
    if (isText(node)) {
      const { height: needed } = typeset(node, screen, width + 0.5);
      const isOutside = page.x < -0.5 || page.x + width > screen.width + 0.5;
      const middle = page.y + height / 2;
      const isCovered = middle < top || middle > screen.height - bottom;
      const isFixed = !path.some(isScrollView);
      return [
        needed > height + 1 && `${name} needs a height of ${needed.toFixed()} points and has ${height.toFixed()}`,
        isFixed && isCovered && `${name} lies under a system bar`,
        isFixed && isOutside && `${name} reaches beyond the screen`,
      ];
    }
    if (isArrow(node)) return [isOffItsBubble(box) && 'The arrow of a bubble stands at a corner or outside of it'];
    if (node.props.role === 'alert')
      return [isMisplacedTooltip(box) && `${name} is not next to the control that it explains`];
    if (hasUnreadableSelection(node)) return [`Selected text in ${name} is unreadable`];
    if (!isControl(node)) return [];
    const outer = path.find(({ props }) => props.accessible === true);
    return [
      outer !== undefined && `Screen readers can't reach ${name} inside "${nameOf(outer).slice(0, 60)}"`,
      Math.min(width, height) < MIN_TOUCH_SIZE - 0.5 &&
        `${name} is too small to tap: ${width.toFixed()} by ${height.toFixed()} points`,
    ];
  }

  /** A tooltip has the same name as the icon that opens it, and must stand directly above or below. */
  function isMisplacedTooltip({ node, page, height }: Box): boolean {
    const icon = boxes.find((other) => isControl(other.node) && nameOf(other.node) === nameOf(node));
    if (!icon) return false;
    const gap = Math.max(page.y - (icon.page.y + icon.height), icon.page.y - (page.y + height));
    return Math.abs(gap) > 4;
  }

  /** The arrow is a square on its corner, centered on the edge of the bubble next to it. */
  function isOffItsBubble({ path, page, width }: Box): boolean {
    const bubble = boxes.find(({ node, path: own }) => own.at(-1) === path.at(-1) && isNumber(node.props.borderRadius));
    if (!bubble) return true;
    const margin = Number(bubble.node.props.borderRadius) + width * Math.SQRT1_2;
    const start = page.x + width / 2 - bubble.page.x;
    return Math.min(start, bubble.width - start) < margin - 0.5;
  }
  return [...problems, ...boxes.flatMap(check).filter((rule) => rule !== false)];
}
