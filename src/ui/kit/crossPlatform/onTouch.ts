import type { GestureResponderEvent } from 'react-native';

/** In the coordinates of `getBoundingClientRect`. */
export type Point = { readonly x: number; readonly y: number };

/** Returns the props of a control that call `callback` when a finger touches it, but not for keys and screen readers. */
export const onTouch = (callback: (finger: Point) => void): object => ({
  onPressIn({ nativeEvent, target }: GestureResponderEvent) {
    // `pageY` starts at the top of the screen's own view, which can be below a header of the host.
    const { x, y } = target.getBoundingClientRect();
    callback({ x: x + nativeEvent.locationX, y: y + nativeEvent.locationY });
  },
});
