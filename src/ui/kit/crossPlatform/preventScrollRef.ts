import type { Ref } from 'react';
import type { View } from 'react-native';

/** A ref for a view that handles drags itself. Not needed on phones: capturing a drag already stops the scrolling. */
export const preventScrollRef = (_isOwnDrag: (drag: { dx: number; dy: number }) => boolean): Ref<View> | undefined =>
  undefined;
