import type { ViewStyle } from 'react-native';

// Use "clip": with "hidden", browsers scroll overflowing content into view when it is focused or searched for.
export const clipped = Object.assign<ViewStyle, object>({}, { overflow: 'clip' });
