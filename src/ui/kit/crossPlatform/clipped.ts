import type { ViewStyle } from 'react-native';

/** Clips content that overflows the view. */
export const clipped: ViewStyle = { overflow: 'hidden' };
