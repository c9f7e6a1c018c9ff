import { NativeModules } from 'react-native';
import type { AppModules } from './appModules';

/** Returns a native module of the host app. Call it only when needed: React Native loads a module on first access. */
export function nativeModule<Name extends keyof AppModules>(name: Name): AppModules[Name] {
  return NativeModules[name];
}
