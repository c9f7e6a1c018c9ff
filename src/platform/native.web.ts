import type { AppModules } from './appModules';

let provided: AppModules | undefined;

/** A browser has no app around the page, so the page hands in what plays its part, before the screen's code loads. */
export function provideNativeModules(modules: AppModules): void {
  provided = modules;
}

export function nativeModule<Name extends keyof AppModules>(name: Name): AppModules[Name] {
  if (!provided) throw new Error(`No native module "${name}" was provided`);
  return provided[name];
}
