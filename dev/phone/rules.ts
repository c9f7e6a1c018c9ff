/** What must hold on every page of a phone, whatever it shows. */

import { type Box, isScrollView, isText, type Node } from './nodes';
import type { Renderer } from './renderer';
import { typeset } from './typesetting';

const MIN_TOUCH_SIZE = 44;
const nameOf = ({ props, children, kind }: Node): string =>
  kind === 'RCTRawText' ? String(props.text) : String(props.accessibilityLabel ?? children.map(nameOf).join(''));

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
        needed > height + 1 && `${name} needs ${needed.toFixed()} points and has ${height.toFixed()}`,
        isFixed && isCovered && `${name} lies under the bars of the phone`,
        isFixed && isOutside && `${name} leaves the screen`,
      ];
    }
    if (node.props.role === 'alert')
      return [isMisplacedTooltip(box) && `${name} does not stand beside what it explains`];
    if (!isControl(node)) return [];
    const outer = path.find(({ props }) => props.accessible === true);
    return [
      outer !== undefined && `${name} is out of a screen reader's reach, within "${nameOf(outer).slice(0, 60)}"`,
      Math.min(width, height) < MIN_TOUCH_SIZE - 0.5 &&
        `${name} is ${width.toFixed()} by ${height.toFixed()} points small`,
    ];
  }

  /** A bubble says what the sign below or above it is called. */
  function isMisplacedTooltip({ node, page, height }: Box): boolean {
    const sign = boxes.find((other) => isControl(other.node) && nameOf(other.node) === nameOf(node));
    if (!sign) return false;
    const gap = Math.max(page.y - (sign.page.y + sign.height), sign.page.y - (page.y + height));
    return Math.abs(gap) > 4;
  }
  return [...problems, ...boxes.flatMap(check).filter((rule) => rule !== false)];
}
