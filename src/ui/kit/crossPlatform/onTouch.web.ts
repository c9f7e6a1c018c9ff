import type { View } from 'react-native';
import { isTestTool } from './isTestTool.web';
import type { Box, Point } from './onTouch';

/** React Native for browsers calls `onPressIn` up to 50 ms late, and for keys, too. */
export const onTouch = (callback: (finger: Point | undefined) => void): object => ({
  onPointerDown({ nativeEvent: { pageX: x, pageY: y } }: { nativeEvent: PointerEvent }) {
    callback(isTestTool() ? undefined : { x, y });
  },
  // Only the end of a tap shows that a test tool made it.
  onPointerUp() {
    if (isTestTool()) callback(undefined);
  },
});

export const boxOf = (view: View | null): Box | undefined => view?.getBoundingClientRect();
