import type { ViewProps } from 'react-native';

type Position = { pageX: number; pageY: number };

/** Props of a view that keeps some taps away from all controls inside it. */
export const ignoreTaps = (isIgnored: (tap: Position) => boolean): ViewProps => ({
  onStartShouldSetResponderCapture: ({ nativeEvent }) => isIgnored(nativeEvent),
});
