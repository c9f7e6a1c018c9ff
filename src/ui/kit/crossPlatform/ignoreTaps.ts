import type { ViewProps } from 'react-native';

/** `timestamp` is in milliseconds since an unknown start, the same for all taps. */
export type Tap = { readonly pageX: number; readonly pageY: number; readonly timestamp: number };

/** Props of a view that keeps some taps away from all controls inside it. */
export const ignoreTaps = (isIgnored: (tap: Tap) => boolean): ViewProps => ({
  onStartShouldSetResponderCapture: ({ nativeEvent }) => isIgnored(nativeEvent),
});
