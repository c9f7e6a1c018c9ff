import { useWindowDimensions } from 'react-native';

/** Returns the phone's text size setting: 1 by default, 2 for text twice as large. */
export const useTextScale = (): number => useWindowDimensions().fontScale;
