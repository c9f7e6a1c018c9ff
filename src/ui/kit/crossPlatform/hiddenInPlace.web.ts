import type { ViewStyle } from 'react-native';

// What is merely transparent, the keyboard still reaches.
export const hiddenInPlace = Object.assign<ViewStyle, object>({}, { visibility: 'hidden' });
