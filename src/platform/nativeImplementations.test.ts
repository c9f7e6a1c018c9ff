import { NativeModules } from 'react-native';
import { afterAll, expect, test, vi } from 'vitest';
// With their endings: without, tests get the browser's twins.
import { deviceConnectivity } from './connectivity.ts';
import { nativeModule } from './native.ts';
import { notificationPermission } from './notificationPermission.ios.ts';
import { deviceStorage, legacyStorage } from './storage.ts';

const phone = vi.hoisted(() => ({
  stored: new Map<string, string>(),
  network: { isConnected: null as boolean | null },
  networkListeners: new Set<(state: { isConnected: boolean | null }) => void>(),
}));

vi.mock('@react-native-async-storage/async-storage', () => {
  // Characters travel whole or not at all: half an emoji is lost.
  const write = (key: string, text: string) => void phone.stored.set(key, Buffer.from(text).toString());
  /** Android stores longer texts, and then cannot read them. */
  function read(key: string) {
    const text = phone.stored.get(key) ?? null;
    if (text && Buffer.byteLength(text) > 2_000_000) throw new Error('Row too big');
    return text;
  }
  return {
    default: { getItem: async (key: string) => (key === 'seen' ? 'true' : null) },
    createAsyncStorage: () => ({
      getItem: async (key: string) => read(key),
      getMany: async (keys: string[]) => Object.fromEntries(keys.map((key) => [key, read(key)])),
      setItem: async (key: string, text: string) => write(key, text),
      async setMany(entries: Record<string, string>) {
        for (const [key, text] of Object.entries(entries)) write(key, text);
      },
      async removeMany(keys: string[]) {
        for (const key of keys) phone.stored.delete(key);
      },
      getAllKeys: async () => [...phone.stored.keys()],
    }),
  };
});

vi.mock('@react-native-community/netinfo', () => ({
  default: {
    configure: () => {},
    fetch: async () => phone.network,
    addEventListener(listener: (state: { isConnected: boolean | null }) => void) {
      phone.networkListeners.add(listener);
      listener(phone.network);
      return () => phone.networkListeners.delete(listener);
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

test('what earlier versions kept is found in the place that all pages share', async () => {
  expect(await legacyStorage.get('seen')).toBe('true');
  expect(await legacyStorage.get('list')).toBeUndefined();
});

test('an iPhone app without the part for notifications says no, and does not fail', async () => {
  expect(await notificationPermission.request()).toBe(false);
  expect(await notificationPermission.check()).toBe(false);
});

test('a long text comes back whole, although phones read only short ones', async () => {
  const text = `Einkäufe ${'🥑'.repeat(1_000_000)}`;
  await deviceStorage.set('long', text);
  expect((await deviceStorage.get('long')) === text).toBe(true);
  expect(await deviceStorage.keys()).toContain('long');
  await deviceStorage.remove('long');
  expect([...phone.stored.keys()].join()).not.toContain('long');
});

test('connectivity counts as there until the phone knows better, and tells only changes', async () => {
  const heard: boolean[] = [];
  const stop = deviceConnectivity.subscribe((isConnected) => heard.push(isConnected));
  const tell = (isConnected: boolean) => {
    for (const listener of phone.networkListeners) listener({ isConnected });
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
