import type { AppModules } from './appModules';

let provided: AppModules | undefined;

/** Sets the mock modules. Call it before the screen's code loads. */
export function provideNativeModules(modules: AppModules): void {
  provided = modules;
}

export function nativeModule<Name extends keyof AppModules>(name: Name): AppModules[Name] {
  if (!provided) throw new Error(`No native module "${name}" was provided`);
  return provided[name];
}
