import type { ViewStyle } from 'react-native';

/** In the window, from the side where lines of text start. */
export type Box = { x: number; y: number; width: number; height: number };

/** Free space between the bubble and the screen's edges. */
const screenMargin = 16;
const arrowSize = 12;

/**
 * Where a bubble and its arrow stand so that they are beside the anchor and on the screen, whatever the bubble's size.
 * `yOffset` moves the bubble away from its anchor; less than nothing puts it above.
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
  // Measured from the top alone: some phones leave their bars out of the window's height.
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
