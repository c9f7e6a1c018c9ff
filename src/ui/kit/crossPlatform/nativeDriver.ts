import { Platform } from 'react-native';

/** For animations that leave the layout alone: phones run them beside the script, browsers cannot. */
export const hasNativeDriver = Platform.OS !== 'web';
