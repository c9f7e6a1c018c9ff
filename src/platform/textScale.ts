import { useWindowDimensions } from 'react-native';

/** How much larger than drawn the customer wants texts, as set for the whole phone. */
export const useTextScale = (): number => useWindowDimensions().fontScale;
