import type { GestureResponderEvent, View } from 'react-native';

export type Point = { readonly x: number; readonly y: number };
export type Box = Point & { readonly width: number; readonly height: number };

/**
 * Returns the props of a control that call `callback` when a finger touches it, but not for keys and screen readers.
 * Passes where the finger came down, not where it is on the control: phones queue touches while the screen renders, and
 * the control may have moved since. In browsers, passes `undefined` for the clicks and taps of test tools.
 */
export const onTouch = (callback: (finger: Point | undefined) => void): object => ({
  onPressIn: ({ nativeEvent: { pageX: x, pageY: y } }: GestureResponderEvent) => callback({ x, y }),
});

/** Uses the coordinates of `onTouch`. Those of `getBoundingClientRect` start elsewhere if the host has a header. */
export function boxOf(view: View | null): Box | undefined {
  let box: Box | undefined;
  // Calls back at once.
  view?.measure((_x, _y, width, height, x, y) => {
    box = { x, y, width, height };
  });
  return box;
}
