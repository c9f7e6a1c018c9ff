import type { Ref } from 'react';
import type { View } from 'react-native';

/** A ref for a view that takes over drags. On phones, taking a drag already stops the scrolling below it. */
export const preventScrollRef = (_isOwnDrag: (drag: { dx: number; dy: number }) => boolean): Ref<View> | undefined =>
  undefined;
