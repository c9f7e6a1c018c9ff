import { AppRegistry } from 'react-native';
import { globalErrors } from '~/platform/globalErrors';
import { deviceStorage } from '~/platform/storage';
import { ApplicationContext, NSLCoreRoot } from '~/start/nslCoreRoot';
import { GVMShellApp } from './GVMShellApp';
import { initGlobalException } from './globalException';
import { createHostServices, hostModulesOf } from './services/hostServices';
import { setupNSLCore } from './setupCore';

/** The name under which the chain's app starts the screen. */
export const SCREEN_NAME = 'GvmMobileApp';

/** Once per process. An error on the way finds its handler in place, and leaves the screen unregistered. */
export function registerScreen(): void {
  const services = createHostServices(NSLCoreRoot, deviceStorage);
  initGlobalException(globalErrors, services.KOVALogger);
  setupNSLCore(ApplicationContext, hostModulesOf(services));
  AppRegistry.registerComponent(SCREEN_NAME, () => (launchProperties) => (
    <GVMShellApp services={services} launchProperties={launchProperties} />
  ));
}
