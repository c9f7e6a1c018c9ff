import { AppRegistry } from 'react-native';
import { GVMShellApp } from './GVMShellApp';
import { createHostServices } from './services/hostServices';

/** The name under which the chain's app starts the screen. */
export const SCREEN_NAME = 'GvmMobileApp';

export function registerScreen(): void {
  const services = createHostServices();
  AppRegistry.registerComponent(SCREEN_NAME, () => () => <GVMShellApp services={services} />);
}
