/**
 * Runs a phone bundle without a phone. React Native runs as it is, over stand-ins for its native half and with the
 * language alone: whatever browsers and Node have besides is missing, as it is on phones.
 */
import { readFileSync } from 'node:fs';
import { setTimeout as pause } from 'node:timers/promises';
import { createContext, runInContext } from 'node:vm';
import { type HostSettings, needsCustomHost } from '../host/settings';
import { centerOf, findBox, findTouchTarget } from './boxes';
import { createMockNativeModules } from './mockNativeModules';
import { type Box, isScrollView, type Point, type Screen, textsOf } from './nodes';
import { createRenderer } from './renderer';

/** What React Native's own start leaves for the native half to call. */
type Callable = {
  AppRegistry: { runApplication(name: string, parameters: object): void };
  RCTDeviceEventEmitter: { emit(name: string, payload: unknown): void };
};
type Timer = ReturnType<typeof setTimeout>;
type Run = (...values: unknown[]) => void;
type Globals = {
  console: { error(...error: unknown[]): void };
  ErrorUtils: { setGlobalHandler(handler: (error: unknown) => void): void };
};
export type Phone = ReturnType<typeof startPhone>;

const WAIT_TIMEOUT_MS = 10_000;
const bundles = new Map<string, string>();

function readBundle(file: string): string {
  const text = bundles.get(file) ?? readFileSync(`dist/phones/${file}`, 'utf8');
  bundles.set(file, text);
  return text;
}

/** Ann's phone, unless the settings name somebody else, or nobody. */
export function startPhone(screen: Screen, changes: HostSettings = {}) {
  const { platform } = screen;
  const settings: HostSettings = { user: { name: 'ann', isSolvo: false }, ...changes };
  const [file, screenName] = needsCustomHost(settings)
    ? [`${platform}.customHost.js`, 'CustomHost']
    : [`${platform}.js`, 'GvmMobileApp'];
  const callable: Partial<{ [Name in keyof Callable]: () => Callable[Name] }> = {};
  const call = <Name extends keyof Callable>(name: Name): Callable[Name] => {
    const get = callable[name];
    if (!get) throw new Error(`The ${platform} bundle does not offer ${name}`);
    return get();
  };
  const renderer = createRenderer(screen);
  const emitAppEvent = (name: string, payload?: unknown) => call('RCTDeviceEventEmitter').emit(name, payload);
  const nativeModule = createMockNativeModules(renderer, emitAppEvent, settings);
  const timers = new Set<Timer>();
  const trackTimer = (timer: Timer) => {
    timers.add(timer);
    return timer;
  };
  const globals = createContext({
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: keyof Callable, get: () => never) => Object.assign(callable, { [name]: get }),
    __turboModuleProxy: nativeModule,
    nativeModuleProxy: new Proxy({}, { get: (_, name) => nativeModule(String(name)) }),
    nativeFabricUIManager: renderer.nativeFabricUIManager,
    nativePerformanceNow: () => performance.now(),
    nativeLoggingHook() {},
    requestAnimationFrame: (draw: (time: number) => void) => trackTimer(setTimeout(() => draw(performance.now()), 16)),
    cancelAnimationFrame: clearTimeout,
    setTimeout: (run: Run, delay: number, ...values: unknown[]) => trackTimer(setTimeout(run, delay, ...values)),
    setInterval: (run: Run, delay: number, ...values: unknown[]) => trackTimer(setInterval(run, delay, ...values)),
    ...{ clearTimeout, clearInterval, setImmediate, clearImmediate },
  });
  runInContext('globalThis.global = globalThis', globals);
  runInContext(readBundle(file), globals, { filename: file });

  const errors: unknown[] = [];
  const { console: output, ErrorUtils } = globals as unknown as Globals;
  output.error = (...error) => errors.push(...error);
  ErrorUtils.setGlobalHandler((error) => errors.push(error));
  call('AppRegistry').runApplication(screenName, { rootTag: 1, initialProps: {} });

  const texts = () => renderer.boxes().flatMap(({ node, path }) => (path.length === 0 ? textsOf(node) : []));
  function getBox(name: string): Box {
    const box = findBox(renderer.boxes(), name);
    if (!box) throw new Error(`There is no "${name}" on ${platform}, but ${JSON.stringify(texts())}`);
    return box;
  }

  /** Scrolls down to what lies below the window. */
  function scrollIntoView({ page, height, path }: Box): void {
    const scroller = path.findLast(isScrollView);
    const below = page.y + height - (screen.height - screen.bars.bottom);
    if (scroller && below > 0) renderer.scrollTo(scroller, 0, renderer.scrollOf(scroller).y + below + height);
  }

  /** One finger: it goes down at the first point, by way of the others, and is lifted at the last. */
  function touch(...[start, ...way]: readonly [Point, ...Point[]]): void {
    const target = findTouchTarget(renderer.boxes(), start)?.node;
    if (!target) throw new Error(`Nothing takes a touch at ${start.x}, ${start.y}`);
    let timestamp = performance.now();
    const emit = (event: string, { x, y }: Point, isDown = true) => {
      timestamp += 16;
      const finger = { identifier: 1, target: target.handle, timestamp, pageX: x, pageY: y };
      renderer.emit(target, event, { ...finger, touches: isDown ? [finger] : [], changedTouches: [finger] });
    };
    emit('topTouchStart', start);
    for (const point of way) emit('topTouchMove', point);
    emit('topTouchEnd', way.at(-1) ?? start, false);
  }

  return {
    /** The page would go on asking for its list. */
    stopTimers: () => timers.forEach(clearTimeout),
    renderer,
    hasWebPages: nativeModule('RNCWebViewModule') !== null,
    errors,
    texts,
    /** An event of the app around the screen. */
    emitAppEvent,
    tap(name: string) {
      scrollIntoView(getBox(name));
      touch(centerOf(getBox(name)));
    },
    /** As VoiceOver does: left to itself, it touches the middle of a control, whatever lies there. */
    activate: (name: string) => renderer.emit(getBox(name).node, 'topAccessibilityTap', {}),
    drag(name: string, dx: number, dy: number) {
      const from = centerOf(getBox(name));
      const at = (share: number) => ({ x: from.x + dx * share, y: from.y + dy * share });
      touch(from, ...Array.from({ length: 10 }, (_, step) => at((step + 1) / 10)));
    },
    type: (name: string, text: string) => renderer.emit(getBox(name).node, 'topChange', { text, eventCount: 1 }),
    submit: (name: string, text: string) => renderer.emit(getBox(name).node, 'topSubmitEditing', { text }),
    /** Scrolls whatever the view lies in. */
    scroll(name: string, x: number, y: number) {
      const scroller = getBox(name).path.findLast(isScrollView);
      if (scroller) renderer.scrollTo(scroller, x, y);
    },
    async waitFor(name: string) {
      const end = Date.now() + WAIT_TIMEOUT_MS;
      while (!findBox(renderer.boxes(), name) && Date.now() < end) await pause(20);
      getBox(name);
    },
    /** Until nothing has moved for a while. */
    async waitUntilIdle() {
      do await pause(60);
      while (Date.now() - renderer.changedAt() < 250);
    },
  };
}
