import type { Device } from '~/platform/interfaces';
import { createAppBuildHelper } from './appBuildHelper';
import { type HostModules, NativeModuleManager } from './hostModules';
import { createLocalizationHelper } from './localizationHelper';

type Platform = Pick<Device, 'os' | 'apiLevel'>;

const createHost = (modules: HostModules, platform: Platform) => ({
  modules,
  platform,
  build: createAppBuildHelper(modules),
  localization: createLocalizationHelper(modules),
});

// Shared by the whole process: selectors receive only the state.
let current = createHost(new NativeModuleManager(), { os: '' });

/** The marketplace, locale and version of the host, for code that has no access to the application context. */
export const currentHost = () => current;

export function setHost(modules: HostModules, platform: Platform): void {
  current = createHost(modules, platform);
}
