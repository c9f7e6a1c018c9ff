import { AppRegistry } from 'react-native';
import { expect, test, vi } from 'vitest';
import { provideNativeModules } from '~/platform/native.web';
import { createCallLog } from '../../dev/host/callLog';
import { createNativeModules } from '../../dev/host/nativeModules';
import { registerScreen } from './entry';
import { createHostServices } from './services/hostServices';

test('registers one component, so that new launch properties do not remount the page', () => {
  provideNativeModules(createNativeModules(() => ({}), createCallLog()));
  const register = vi.spyOn(AppRegistry, 'registerComponent');
  registerScreen();
  const [name, getScreen] = register.mock.lastCall ?? [];
  expect(name).toBe('GvmMobileApp');
  expect(getScreen?.()).toBe(getScreen?.());
});

test.each(['Localization', 'AppInfo'])('names the missing native module %s', (name) => {
  provideNativeModules({ ...createNativeModules(() => ({}), createCallLog()), [name]: undefined });
  expect(() => createHostServices({} as never, {} as never, {} as never)).toThrow(`no native module "${name}"`);
});
