import type { Ref } from 'react';
import type { View } from 'react-native';

/**
 * Props of a view that keeps some taps away from all controls inside it. Stops the clicks: React Native for browsers
 * calls `onPress` for each of them, even if another view has taken the touch.
 */
export const ignoreTaps = (isIgnored: (tap: MouseEvent) => boolean): { ref: Ref<View> } => ({
  ref(view) {
    if (!(view instanceof HTMLElement)) return;
    view.addEventListener('click', (event) => isIgnored(event) && event.stopPropagation(), { capture: true });
  },
});
