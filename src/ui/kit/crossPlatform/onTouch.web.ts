import type { View } from 'react-native';
import type { Box, Point } from './onTouch';

/** React Native for browsers calls `onPressIn` up to 50 ms late, and for keys, too. A mouse counts as a finger. */
export const onTouch = (callback: (finger: Point) => void): object => ({
  onPointerDown: ({ nativeEvent: { pageX: x, pageY: y } }: { nativeEvent: PointerEvent }) => callback({ x, y }),
});

export const boxOf = (view: View | null): Box | undefined => view?.getBoundingClientRect();
