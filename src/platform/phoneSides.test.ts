import { NativeModules } from 'react-native';
import { afterAll, expect, test, vi } from 'vitest';
// With their endings: without, tests get the browser's twins.
import { deviceConnectivity } from './connectivity.ts';
import { nativeModule } from './native.ts';
import { deviceStorage } from './storage.ts';

const phone = vi.hoisted(() => ({
  stored: new Map<string, string>(),
  network: { isConnected: null as boolean | null },
  tellNetwork: new Set<(state: { isConnected: boolean | null }) => void>(),
}));

vi.mock('@react-native-async-storage/async-storage', () => ({
  createAsyncStorage: () => ({
    getItem: async (key: string) => phone.stored.get(key) ?? null,
    setItem: async (key: string, text: string) => void phone.stored.set(key, text),
    removeItem: async (key: string) => void phone.stored.delete(key),
    getAllKeys: async () => [...phone.stored.keys()],
  }),
}));

vi.mock('@react-native-community/netinfo', () => ({
  default: {
    configure: () => {},
    fetch: async () => phone.network,
    addEventListener(listener: (state: { isConnected: boolean | null }) => void) {
      phone.tellNetwork.add(listener);
      listener(phone.network);
      return () => phone.tellNetwork.delete(listener);
    },
  },
}));

afterAll(() => {
  delete NativeModules.Localization;
});

test('storage keeps texts by key and tells an absent one from an empty one', async () => {
  await deviceStorage.set('list', '');
  await deviceStorage.set('queue', '[]');
  expect(await deviceStorage.get('list')).toBe('');
  await deviceStorage.remove('list');
  expect(await deviceStorage.get('list')).toBeUndefined();
  expect(await deviceStorage.keys()).toEqual(['queue']);
});

test('connectivity counts as there until the phone knows better, and tells only changes', async () => {
  const heard: boolean[] = [];
  const stop = deviceConnectivity.subscribe((isConnected) => heard.push(isConnected));
  const tell = (isConnected: boolean) => {
    for (const listener of phone.tellNetwork) listener({ isConnected });
  };
  expect(await deviceConnectivity.isConnected()).toBe(true);
  tell(true); // another signal strength
  tell(false);
  tell(true);
  stop();
  tell(false);
  expect(heard).toEqual([true, false, true]);
});

test('native modules are found by the name under which the app registers them', () => {
  NativeModules.Localization = { currentMarketplaceId: 'A1' };
  expect(nativeModule('Localization').currentMarketplaceId).toBe('A1');
});
