import type { Ref } from 'react';
import type { View } from 'react-native';

/**
 * A ref for a view that takes sideways drags. The browser is told beforehand that only the others scroll: it then need
 * not ask with every touch, and scrolling never waits for the script.
 */
export const swipeTouch: Ref<View> = (view) => {
  if (!(view instanceof HTMLElement)) return;
  view.style.touchAction = 'pan-y';
  view.style.userSelect = 'none';
};
