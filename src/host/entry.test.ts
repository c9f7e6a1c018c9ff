import { AppRegistry } from 'react-native';
import { expect, test, vi } from 'vitest';
import { provideNativeModules } from '~/platform/native.web';
import * as storage from '~/platform/storage';
import { createCallLog } from '../../dev/host/callLog';
import { createNativeModules } from '../../dev/host/nativeModules';
import { registerScreen } from './entry';

test('registers one component, so that new launch properties do not remount the page', () => {
  provideNativeModules(createNativeModules(() => ({}), createCallLog()));
  const register = vi.spyOn(AppRegistry, 'registerComponent');
  registerScreen();
  const [name, getScreen] = register.mock.lastCall ?? [];
  expect(name).toBe('GvmMobileApp');
  expect(getScreen?.()).toBe(getScreen?.());
});

test('names all that the native modules lack in one error', () => {
  const modules = createNativeModules(() => ({}), createCallLog());
  provideNativeModules({
    ...modules,
    Auth: null as never,
    AppInfo: { ...modules.AppInfo, APP_VERSION: undefined as never, getApplicationInstallIdAsync: undefined },
    Trivex: { getTreatment: modules.Trivex.getTreatmentAsync, recordTriggerAsync: async () => {} } as never,
    Localization: { currentMarketplaceId: null },
    VIRONativeModule: undefined,
  });
  vi.spyOn(storage, 'isStorageLinked').mockReturnValueOnce(false);
  expect(registerScreen).toThrow(
    'lack Auth, AppInfo.APP_VERSION, Trivex.getTreatmentAsync, @react-native-async-storage/async-storage',
  );
});
