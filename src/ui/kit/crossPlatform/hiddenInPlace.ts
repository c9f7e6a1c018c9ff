import type { ViewStyle } from 'react-native';

/** Hides a view without unmounting it: with `display: none`, iOS discards its native part. Also set `aria-hidden`. */
export const hiddenInPlace: ViewStyle = { opacity: 0, pointerEvents: 'none' };
