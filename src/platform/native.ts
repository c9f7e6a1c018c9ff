import { NativeModules } from 'react-native';
import type { AppModules } from './appModules';

/** A native module of the app around us. Ask at the time of use: the platform loads each one at its first mention. */
export function nativeModule<Name extends keyof AppModules>(name: Name): AppModules[Name] {
  return NativeModules[name];
}
