import { Platform } from 'react-native';

const { major, minor, patch } = Platform.constants.reactNativeVersion;

/** The version of React Native in the app. */
export const runtimeVersion = `${major}.${minor}.${patch}`;
