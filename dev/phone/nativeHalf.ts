import { randomBytes } from 'node:crypto';
import { createCallLog } from '../host/calls';
import { createNativeModules } from '../host/nativeModules';
import { createServices } from '../services/server';

export type Platform = 'android' | 'ios';
type Emit = (name: string, payload: unknown) => void;
type Module = Readonly<Record<string, unknown>>;

const size = { width: 390, height: 844, scale: 3, fontScale: 1 };
const withConstants = (constants: object): Module => ({ getConstants: () => constants });

/** The native modules of React Native, of the libraries that we take, and of the chain's app, by name. */
export function createNativeHalf(platform: Platform, emit: Emit): (name: string) => Module | null {
  const chain = createNativeModules(() => ({ user: { name: 'ann', isSolvo: false } }), createCallLog());
  const modules: Readonly<Record<string, Module>> = {
    ...chain,
    AppInfo: { ...chain.AppInfo, isAppInForegroundAsync: async () => true },

    PlatformConstants: withConstants({ Version: 35, osVersion: '18.2', interfaceIdiom: 'phone', isTesting: false }),
    DeviceInfo: withConstants({ Dimensions: { window: size, screen: size } }),
    RNCSafeAreaContext: withConstants({
      initialWindowMetrics: { insets: { top: 47, right: 0, bottom: 34, left: 0 }, frame: { x: 0, y: 0, ...size } },
    }),
    AppState: withConstants({ initialAppState: 'active' }),
    BlobModule: withConstants({ BLOB_URI_SCHEME: 'content' }),
    // All flags as they are by default.
    NativeReactNativeFeatureFlagsCxx: {},
    NativeMicrotasksCxx: { queueMicrotask },
    NativeDOMCxx: { linkRootNode: () => ({}), setNativeProps() {}, measure() {} },

    RNGetRandomValues: { getRandomBase64: (count: number) => randomBytes(count).toString('base64') },
    RNCNetInfo: { getCurrentState: async () => ({ type: 'wifi', isConnected: true }) },
    RNAsyncStorage: createStorage(),
    ...createNetworking(platform, emit),
  };
  return (name) => {
    const module = modules[name];
    // Written in C++: React Native does without most of them.
    if (name.endsWith('Cxx')) return module ?? null;
    return new Proxy(module ?? {}, {
      get: (target, key) => (Reflect.has(target, key) ? Reflect.get(target, key) : () => ({})),
    });
  };
}

type Entry = { key: string; value: string };

function createStorage(): Module {
  const texts = new Map<string, string>();
  return {
    getValues: async (_: string, keys: string[]) => keys.map((key) => ({ key, value: texts.get(key) ?? null })),
    async setValues(_: string, entries: Entry[]) {
      for (const { key, value } of entries) texts.set(key, value);
      return entries;
    },
    async removeValues(_: string, keys: string[]) {
      for (const key of keys) texts.delete(key);
    },
    getKeys: async () => [...texts.keys()],
    // What all pages of the app share: empty here.
    legacy_multiGet: async (keys: string[]) => keys.map((key) => [key, null]),
  };
}

type Request = { method: string; url: string; headers: Record<string, string>; data: { string?: string } };

/** Requests go to the stand-in services. Answers come as blobs, which another module reads. */
function createNetworking(platform: Platform, emit: Emit): Readonly<Record<string, Module>> {
  const services = createServices({});
  const blobs = new Map<string, string>();
  let lastId = 0;

  async function send(id: number, { method, url, headers, data }: Request) {
    const { pathname, search } = new URL(url);
    const answer = await services.request(pathname + search, { method, headers, body: data.string ?? null });
    const text = await answer.text();
    const blobId = `blob ${id}`;
    blobs.set(blobId, text);
    emit('didReceiveNetworkResponse', [id, answer.status, Object.fromEntries(answer.headers), url]);
    emit('didReceiveNetworkData', [id, { blobId, offset: 0, size: text.length }]);
    emit('didCompleteNetworkResponse', [id, null, false]);
  }

  const sendRequest = {
    ios(request: Request, tellId: (id: number) => void) {
      lastId += 1;
      tellId(lastId);
      void send(lastId, request);
    },
    android(method: string, url: string, id: number, headers: [string, string][], data: Request['data']) {
      void send(id, { method, url, headers: Object.fromEntries(headers), data });
    },
  };
  return {
    Networking: { sendRequest: sendRequest[platform] },
    FileReaderModule: { readAsText: async ({ blobId }: { blobId: string }) => blobs.get(blobId) ?? '' },
  };
}
