import type { ViewStyle } from 'react-native';

const leastTouchSize = 44;

/** Room to touch around something smaller than a fingertip. What is drawn, and where, stays as it is. */
export function touchRoom(width: number, height = width): ViewStyle {
  const horizontal = Math.max(0, (leastTouchSize - width) / 2);
  const vertical = Math.max(0, (leastTouchSize - height) / 2);
  return {
    paddingHorizontal: horizontal,
    marginHorizontal: -horizontal,
    paddingVertical: vertical,
    marginVertical: -vertical,
  };
}
