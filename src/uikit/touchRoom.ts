import type { ViewStyle } from 'react-native';

const leastTouchSize = 44;

/** Room to touch around something smaller than a fingertip. What is drawn, and where, stays as it is. */
export function touchRoom(width: number, height = width): ViewStyle {
  const horizontal = roomBeside(width);
  const vertical = roomBeside(height);
  return {
    paddingHorizontal: horizontal,
    marginHorizontal: -horizontal,
    paddingVertical: vertical,
    marginVertical: -vertical,
  };
}

/** Whole points: the drawing within must not come to stand between two pixels. */
export const roomBeside = (size: number) => Math.max(0, Math.ceil((leastTouchSize - size) / 2));
