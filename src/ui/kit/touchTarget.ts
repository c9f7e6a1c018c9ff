import type { ViewStyle } from 'react-native';

const MIN_TOUCH_SIZE = 44;

/** Room to touch around something smaller than a fingertip. What is drawn, and where, stays as it is. */
export function touchTargetFor(width: number, height = width): ViewStyle {
  const horizontal = touchPaddingFor(width);
  const vertical = touchPaddingFor(height);
  return {
    paddingHorizontal: horizontal,
    marginHorizontal: -horizontal,
    paddingVertical: vertical,
    marginVertical: -vertical,
  };
}

/** Whole points: the drawing within must not come to stand between two pixels. */
export const touchPaddingFor = (size: number) => Math.max(0, Math.ceil((MIN_TOUCH_SIZE - size) / 2));
