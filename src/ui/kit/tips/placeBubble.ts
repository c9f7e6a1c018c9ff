import type { ViewStyle } from 'react-native';

/** In window coordinates. `x` starts at the left, or at the right in right-to-left languages. */
export type Box = { x: number; y: number; width: number; height: number };

/** Space between the bubble and the edges of the screen. */
const screenMargin = 16;
const arrowSize = 12;

/**
 * Returns styles that place a bubble above or below its anchor, with an arrow that points to it. Works for any size of
 * the bubble. `yOffset` moves the bubble away from its anchor; a negative one places it above.
 */
export function placeBubble(
  anchor: Box,
  window: { width: number; height: number },
  yOffset = 0,
): Record<'row' | 'arrow', ViewStyle> {
  const middle = anchor.x + anchor.width / 2;
  const relativeX = middle / window.width;
  const alignItems = relativeX < 1 / 3 ? 'flex-start' : relativeX > 2 / 3 ? 'flex-end' : 'center';
  const isBelow = yOffset >= 0 && anchor.y + anchor.height / 2 < window.height / 2;

  const distance = arrowSize + Math.max(0, yOffset);
  // Position it from the top only: on some phones, the window's height doesn't include the system bars.
  const row = isBelow
    ? { top: anchor.y + anchor.height + distance }
    : { top: 0, height: anchor.y - distance, justifyContent: 'flex-end' as const };
  const tipMargin = screenMargin + arrowSize;
  const tip = Math.min(Math.max(middle, tipMargin), window.width - tipMargin);
  const arrow = { start: tip - screenMargin - arrowSize / 2, width: arrowSize, height: arrowSize };
  return {
    row: { position: 'absolute', start: screenMargin, end: screenMargin, alignItems, ...row },
    arrow: {
      position: 'absolute',
      ...arrow,
      ...(isBelow ? { top: -arrowSize / 2 } : { bottom: -arrowSize / 2 }),
      transform: [{ rotate: '45deg' }],
    },
  };
}
