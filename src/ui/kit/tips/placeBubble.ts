import type { ViewStyle } from 'react-native';

/** In window coordinates. `x` starts at the left, or at the right in right-to-left languages. */
export type Box = { x: number; y: number; width: number; height: number };

/** Space between the bubble and the edges of the screen. */
const screenMargin = 16;
const arrowSize = 12;
export const cornerRadius = 8;
/** The least distance between the arrow's middle and the bubble's end. The arrow is a square standing on its corner. */
const arrowMargin = cornerRadius + arrowSize * Math.SQRT1_2;

/**
 * Returns styles that place a bubble above or below its anchor, with an arrow that points to it. Works for any size of
 * the bubble. `yOffset` moves the bubble away from its anchor; a negative one places it above.
 */
export function placeBubble(
  anchor: Box,
  window: { width: number; height: number },
  yOffset = 0,
): Record<'row' | 'arrow' | 'before' | 'after', ViewStyle> {
  const isBelow = yOffset >= 0 && anchor.y + anchor.height / 2 < window.height / 2;
  const distance = arrowSize + Math.max(0, yOffset);
  // Position it from the top only: on some phones, the window's height doesn't include the system bars.
  const row = isBelow
    ? { top: anchor.y + anchor.height + distance, alignItems: 'flex-start' as const }
    : { top: 0, height: anchor.y - distance, alignItems: 'flex-end' as const };

  // Move the bubble along with its arrow: both are at the same share of their ranges. So the arrow never reaches a
  // corner, however wide the bubble is.
  const arrowRange = window.width - 2 * (screenMargin + arrowMargin);
  const middle = anchor.x + anchor.width / 2 - screenMargin - arrowMargin;
  const share = Math.min(Math.max(middle / arrowRange, 0), 1);
  const arrow = { start: arrowMargin + share * arrowRange - arrowSize / 2, width: arrowSize, height: arrowSize };
  return {
    row: { position: 'absolute', start: screenMargin, end: screenMargin, flexDirection: 'row', ...row },
    before: { flexGrow: share },
    after: { flexGrow: 1 - share },
    arrow: {
      position: 'absolute',
      ...arrow,
      ...(isBelow ? { top: -arrowSize / 2 } : { bottom: -arrowSize / 2 }),
      transform: [{ rotate: '45deg' }],
    },
  };
}
