import type { ViewStyle } from 'react-native';

export type Box = { x: number; y: number; width: number; height: number };

const gap = 8;

/** Where a bubble stands so that it is beside its anchor and on the screen, whatever its own size. */
export function bubblePlace(anchor: Box, window: { width: number; height: number }): ViewStyle {
  const middle = (anchor.x + anchor.width / 2) / window.width;
  const isInUpperHalf = anchor.y + anchor.height / 2 < window.height / 2;
  return {
    alignItems: middle < 1 / 3 ? 'flex-start' : middle > 2 / 3 ? 'flex-end' : 'center',
    ...(isInUpperHalf ? { top: anchor.y + anchor.height + gap } : { bottom: window.height - anchor.y + gap }),
  };
}
