import type { GestureResponderEvent } from 'react-native';
import type { Point } from './onTouch';

/** React Native for browsers calls `onPressIn` up to 50 ms late, and for keys, too. */
export const onTouch = (callback: (finger: Point) => void): object => ({
  onTouchStart({ nativeEvent }: GestureResponderEvent) {
    const [finger] = nativeEvent.touches;
    if (finger) callback({ x: finger.pageX, y: finger.pageY });
  },
});
