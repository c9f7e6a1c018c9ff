import type { ViewStyle } from 'react-native';

/** Hides a view whole: iPhones throw away the native half of what is not displayed. Screen readers want `aria-hidden`. */
export const hiddenInPlace: ViewStyle = { opacity: 0, pointerEvents: 'none' };
