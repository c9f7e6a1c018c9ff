import type { Ref } from 'react';
import type { View } from 'react-native';

/** A ref for a view that takes sideways drags. On phones, taking one already stops the scrolling below it. */
export const swipeTouch: Ref<View> | undefined = undefined;
