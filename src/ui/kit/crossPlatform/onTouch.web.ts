import type { View } from 'react-native';
import type { Box, Point } from './onTouch';

/** In pixels. A hand also moves a little between the two halves of a double click. */
const MIN_STEP = 5;

let steps = 0;
let isHand = false;

/** Counts the steps toward the next click. Those of a drag don't belong to it. */
function countStep({ buttons, movementX, movementY }: PointerEvent) {
  const isDragging = buttons > 0;
  if (!isDragging && Math.hypot(movementX, movementY) >= MIN_STEP) steps += 1;
}

/** A hand moves the mouse in many steps, and test tools in one. Without a step, the last result still holds. */
function recognizeHand() {
  if (steps > 0) isHand = steps > 1;
  steps = 0;
}

addEventListener('pointermove', countStep, { capture: true });
addEventListener('pointerdown', recognizeHand, { capture: true });

/**
 * A mouse counts as a finger, unless a test tool moves it: tools look up where a control is and click there at once.
 * React Native for browsers calls `onPressIn` up to 50 ms late, and for keys, too.
 */
export const onTouch = (callback: (finger: Point) => void): object => ({
  onPointerDown({ nativeEvent: { pageX: x, pageY: y, pointerType } }: { nativeEvent: PointerEvent }) {
    if (pointerType !== 'mouse' || isHand) callback({ x, y });
  },
});

export const boxOf = (view: View | null): Box | undefined => view?.getBoundingClientRect();
