import { NativeModules } from 'react-native';
import { afterAll, expect, test, vi } from 'vitest';
// Import with file extensions: without them, tests load the `.web` files.
import { deviceConnectivity } from './connectivity.ts';
import { nativeModule } from './native.ts';
import { notificationPermission } from './notificationPermission.ios.ts';
import { deviceStorage, legacyStorage } from './storage.ts';

const phone = vi.hoisted(() => ({
  stored: new Map<string, string>(),
  // What Android reports until it has checked the network.
  network: { type: 'unknown', isConnected: false },
  networkListeners: new Set<(state: { type: string; isConnected: boolean }) => void>(),
}));

vi.mock('@react-native-async-storage/async-storage', () => {
  // Encodes as UTF-8, which loses half an emoji.
  const write = (key: string, text: string) => void phone.stored.set(key, Buffer.from(text).toString());
  /** Like Android, fails to read strings that are too long, though they were stored. */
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
    addEventListener(listener: (state: { type: string; isConnected: boolean }) => void) {
      phone.networkListeners.add(listener);
      listener(phone.network);
      return () => phone.networkListeners.delete(listener);
    },
  },
}));

afterAll(() => {
  delete NativeModules.Localization;
});

test('storage returns stored strings, and undefined for missing keys', async () => {
  await deviceStorage.set('list', '');
  await deviceStorage.set('queue', '[]');
  expect(await deviceStorage.get('list')).toBe('');
  await deviceStorage.remove('list');
  expect(await deviceStorage.get('list')).toBeUndefined();
  expect(await deviceStorage.keys()).toEqual(['queue']);
});

test('legacy storage reads the data that earlier versions stored', async () => {
  expect(await legacyStorage.get('seen')).toBe('true');
  expect(await legacyStorage.get('list')).toBeUndefined();
});

test('notifications are denied in an iPhone app without the library for them', async () => {
  expect(await notificationPermission.request()).toBe(false);
  expect(await notificationPermission.check()).toBe(false);
});

test('storage returns strings longer than Android can read in one piece', async () => {
  const text = `Einkäufe ${'🥑'.repeat(1_000_000)}`;
  await deviceStorage.set('long', text);
  expect((await deviceStorage.get('long')) === text).toBe(true);
  expect(await deviceStorage.keys()).toContain('long');
  await deviceStorage.remove('long');
  expect([...phone.stored.keys()].join()).not.toContain('long');
});

test('connectivity is assumed until the phone knows, and only changes are reported', async () => {
  const reported: boolean[] = [];
  const stop = deviceConnectivity.subscribe((isConnected) => reported.push(isConnected));
  const emit = (isConnected: boolean) => {
    for (const listener of phone.networkListeners) listener({ type: isConnected ? 'wifi' : 'none', isConnected });
  };
  expect(await deviceConnectivity.isConnected()).toBe(true);
  emit(true); // another signal strength
  emit(false);
  emit(true);
  stop();
  emit(false);
  expect(reported).toEqual([true, false, true]);
});

test('returns a native module by its registered name', () => {
  NativeModules.Localization = { currentMarketplaceId: 'A1' };
  expect(nativeModule('Localization').currentMarketplaceId).toBe('A1');
});
