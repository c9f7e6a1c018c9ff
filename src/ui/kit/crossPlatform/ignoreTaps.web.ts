import type { Ref } from 'react';
import type { View } from 'react-native';
import type { Tap } from './ignoreTaps';

/**
 * Props of a view that keeps some taps away from all controls inside it. Stops the clicks: React Native for browsers
 * calls `onPress` for each of them, even if another view has taken the touch.
 */
export const ignoreTaps = (isIgnored: (tap: Tap) => boolean): { ref: Ref<View> } => ({
  ref(view) {
    if (!(view instanceof HTMLElement)) return;
    const filter = (event: MouseEvent) => {
      const { pageX, pageY, timeStamp: timestamp } = event;
      if (isIgnored({ pageX, pageY, timestamp })) event.stopPropagation();
    };
    view.addEventListener('click', filter, { capture: true });
  },
});
