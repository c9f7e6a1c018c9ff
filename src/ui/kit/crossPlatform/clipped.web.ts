import type { ViewStyle } from 'react-native';

// What is merely hidden, browsers scroll into view when it is focused or looked for.
export const clipped = Object.assign<ViewStyle, object>({}, { overflow: 'clip' });
