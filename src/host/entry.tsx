import { AppRegistry } from 'react-native';
import { globalErrors } from '~/platform/globalErrors';
import { deviceStorage, legacyStorage } from '~/platform/storage';
import { ApplicationContext, NSLCoreRoot } from '~/start/core';
import { checkNativeModules } from './checkNativeModules';
import { GVMShellApp } from './GVMShellApp';
import { initGlobalException } from './globalException';
import { createHostServices, type HostServices, toHostModules } from './services/hostServices';
import { setupNSLCore } from './setupCore';

/** The name under which the chain's app starts the screen. */
export const SCREEN_NAME = 'GvmMobileApp';

/** Call once per process. Sets the error handler before the set-up: an error there leaves the screen unregistered. */
export function registerScreen(): void {
  checkNativeModules();
  const services = createHostServices(NSLCoreRoot, deviceStorage, legacyStorage);
  initGlobalException(globalErrors, services.KOVALogger);
  setupNSLCore(ApplicationContext, toHostModules(services));
  // Always return the same component: the app asks again for new launch properties, and another would remount the page.
  const screen = showShell.bind(undefined, services);
  AppRegistry.registerComponent(SCREEN_NAME, () => screen);
}

const showShell = (services: HostServices, launchProperties: object) => (
  <GVMShellApp services={services} launchProperties={launchProperties} />
);
