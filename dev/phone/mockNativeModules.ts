import { randomBytes } from 'node:crypto';
import { createCallLog } from '../host/callLog';
import { device } from '../host/device';
import { createNativeModules } from '../host/nativeModules';
import { overrideResponse } from '../host/network';
import type { HostSettings } from '../host/settings';
import { getSessionCookie } from '../host/siteSession';
import { createServices } from '../services/server';
import { insetsOf } from './nodes';
import type { Renderer } from './renderer';
import type { VirtualClock } from './virtualClock';

export type Platform = 'android' | 'ios';
type Emit = (name: string, payload: unknown) => void;
type Module = Readonly<Record<string, unknown>>;

const withConstants = (constants: object): Module => ({ getConstants: () => constants });

/** Returns the mock native modules of the chain's app, and a function that finds those of React Native and libraries. */
export function createMockNativeModules(
  renderer: Renderer,
  emit: Emit,
  settings: HostSettings,
  clock: VirtualClock,
): {
  appModules: Readonly<Record<string, object>>;
  findModule: (name: string) => Module | null;
  /** The messages that the screen reader was asked to read out. */
  announcements: readonly string[];
} {
  const { platform, width, height, scale, fontScale, isRTL, bars, isEdgeToEdge, hasWebView, hasStorage } =
    renderer.screen;
  // Unless the app is drawn edge to edge, Android's window height excludes the navigation bar.
  const size = { width, height: isEdgeToEdge ? height : height - bars.bottom, scale, fontScale };
  const isTablet = width >= 700;
  const [major, minor, patch] = device.runtimeVersion.split('.').map(Number);
  // The insets of the whole window, even if the page covers only a part.
  const insets = insetsOf(renderer.screen, { x: 0, y: 0, width, height });
  const chain = createNativeModules(() => settings, createCallLog());
  const appModules = {
    ...chain,
    AppInfo: { ...chain.AppInfo, isAppInForegroundAsync: async () => true },
    CustomHost: { settings },
  };
  const announcements: string[] = [];
  const announce = (message: string) => void announcements.push(message);
  const modules: Readonly<Record<string, Module>> = {
    PlatformConstants: withConstants({
      Version: 35,
      osVersion: '18.2',
      interfaceIdiom: isTablet ? 'pad' : 'phone',
      isTesting: false,
      reactNativeVersion: { major, minor, patch },
    }),
    DeviceInfo: withConstants({ Dimensions: { window: size, screen: size } }),
    RNCSafeAreaContext: withConstants({
      initialWindowMetrics: { insets, frame: { x: 0, y: 0, ...size } },
    }),
    AccessibilityInfo: { announceForAccessibility: announce },
    AccessibilityManager: { announceForAccessibilityWithOptions: announce },
    AppState: withConstants({ initialAppState: 'active' }),
    ExceptionsManager: {
      // Phones end the app if its code fails to load.
      reportException({ message }: { message: string }) {
        throw new Error(message);
      },
    },
    BlobModule: withConstants({ BLOB_URI_SCHEME: 'content' }),
    // Empty: React Native uses the default of each flag.
    NativeReactNativeFeatureFlagsCxx: {},
    NativeMicrotasksCxx: { queueMicrotask },
    NativeDOMCxx: renderer.nativeDOM,
    I18nManager: withConstants({ isRTL, doLeftAndRightSwapInRTL: true, localeIdentifier: 'en_US' }),
    ...createAnimations(renderer, clock),

    RNGetRandomValues: { getRandomBase64: (count: number) => randomBytes(count).toString('base64') },
    RNCNetInfo: { getCurrentState: async () => ({ type: 'wifi', isConnected: true }) },
    RNAsyncStorage: createStorage(),
    ...createNetworking(platform, emit, settings),
  };
  return {
    appModules,
    announcements,
    findModule(name) {
      const module = modules[name];
      if (name === 'RNCWebViewModule' && !hasWebView) return null;
      if (name === 'RNAsyncStorage' && !hasStorage) return null;
      // React Native runs without most of its C++ modules.
      if (name.endsWith('Cxx')) return module ?? null;
      return new Proxy(module ?? {}, {
        get: (target, key) => (Reflect.has(target, key) ? Reflect.get(target, key) : () => ({})),
      });
    },
  };
}

type Entry = { key: string; value: string };

function createStorage(): Module {
  const values = new Map<string, string>();
  return {
    getValues: async (_: string, keys: string[]) => keys.map((key) => ({ key, value: values.get(key) ?? null })),
    async setValues(_: string, entries: Entry[]) {
      for (const { key, value } of entries) values.set(key, value);
      return entries;
    },
    async removeValues(_: string, keys: string[]) {
      for (const key of keys) values.delete(key);
    },
    getKeys: async () => [...values.keys()],
    // Reads the storage that all pages of the app share, here an empty one.
    legacy_multiGet: async (keys: string[]) => keys.map((key) => [key, null]),
  };
}

type Request = { method: string; url: string; headers: Record<string, string>; data: { string?: string } };

/** Sends requests to the mock services. Responses arrive as blobs, which `FileReaderModule` reads. */
function createNetworking(platform: Platform, emit: Emit, settings: HostSettings): Readonly<Record<string, Module>> {
  const services = createServices({});
  const cookie = getSessionCookie(settings) ?? '';
  const blobs = new Map<string, string>();
  let lastId = 0;

  async function send(id: number, { method, url, headers, data }: Request) {
    const { pathname, search } = new URL(url);
    const request = { method, headers: { ...headers, cookie }, body: data.string ?? null };
    const response = await overrideResponse(await services.request(pathname + search, request), pathname, settings);
    const text = await response.text();
    const blobId = `blob ${id}`;
    blobs.set(blobId, text);
    emit('didReceiveNetworkResponse', [id, response.status, Object.fromEntries(response.headers), url]);
    emit('didReceiveNetworkData', [id, { blobId, offset: 0, size: text.length }]);
    emit('didCompleteNetworkResponse', [id, null, false]);
  }

  const sendRequest = {
    ios(request: Request, onRequestId: (id: number) => void) {
      lastId += 1;
      onRequestId(lastId);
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

type AnimatedNode = { value: number; to: number[]; view?: number; name?: string };

/** Native animations. Each jumps to its final value when its time is over. */
function createAnimations(renderer: Renderer, clock: VirtualClock): Readonly<Record<string, Module>> {
  const nodes = new Map<number, AnimatedNode>();
  const setAnimatedValue = (tag: number, value: number, name?: string): void => {
    const node = nodes.get(tag);
    if (!node) return;
    node.value = value;
    if (node.view !== undefined) renderer.overrideByTag(node.view, { [name ?? 'opacity']: value });
    for (const next of node.to) setAnimatedValue(next, value, node.name ?? name);
  };
  const module: Module = {
    createAnimatedNode: (tag: number, { value = 0, style }: { value?: number; style?: object }) =>
      void nodes.set(tag, { value, to: [], ...(style && { name: Object.keys(style)[0] ?? '' }) }),
    connectAnimatedNodes: (from: number, to: number) => void nodes.get(from)?.to.push(to),
    connectAnimatedNodeToView: (tag: number, view: number) => void Object.assign(nodes.get(tag) ?? {}, { view }),
    setAnimatedNodeValue: (tag: number, value: number) => setAnimatedValue(tag, value),
    startAnimatingNode(_: number, tag: number, { toValue, frames }: AnimationConfig, onEnd: (end: object) => void) {
      clock.setTimeout(
        () => {
          setAnimatedValue(tag, toValue ?? 1);
          onEnd({ finished: true, value: toValue });
        },
        (frames?.length ?? 1) * 16,
      );
    },
    getValue: (tag: number, callback: (value: number) => void) => callback(nodes.get(tag)?.value ?? 0),
  };
  return { NativeAnimatedModule: module, NativeAnimatedTurboModule: module };
}
type AnimationConfig = { toValue?: number; frames?: readonly number[] };
