import { Platform } from 'react-native';

/** For the `useNativeDriver` of animations that don't change the layout. Browsers have no native driver. */
export const hasNativeDriver = Platform.OS !== 'web';
