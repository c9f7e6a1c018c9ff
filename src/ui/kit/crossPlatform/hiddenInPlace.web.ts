import type { ViewStyle } from 'react-native';

// Use `visibility`: a transparent view could still be focused by keyboard.
export const hiddenInPlace = Object.assign<ViewStyle, object>({}, { visibility: 'hidden' });
