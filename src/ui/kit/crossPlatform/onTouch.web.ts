import type { GestureResponderEvent, View } from 'react-native';
import type { Box, Point } from './onTouch';

/** React Native for browsers calls `onPressIn` up to 50 ms late, and for keys, too. */
export const onTouch = (callback: (finger: Point) => void): object => ({
  onTouchStart({ nativeEvent }: GestureResponderEvent) {
    const [finger] = nativeEvent.touches;
    if (finger) callback({ x: finger.pageX, y: finger.pageY });
  },
});

export const boxOf = (view: View | null): Box | undefined => view?.getBoundingClientRect();
