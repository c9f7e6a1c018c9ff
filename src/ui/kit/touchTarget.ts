import type { ViewStyle } from 'react-native';

const MIN_TOUCH_SIZE = 44;

/** Extends the touch area of a small control to 44 points, without changing its size or position on the screen. */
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

/** Rounded to whole points: otherwise the control could lie between two pixels and blur. */
export const touchPaddingFor = (size: number) => Math.max(0, Math.ceil((MIN_TOUCH_SIZE - size) / 2));
