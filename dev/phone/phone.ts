/**
 * Runs a phone bundle without a phone. React Native runs as it is, over stand-ins for its native half and with the
 * language alone: whatever browsers and Node have besides is missing, as it is on phones.
 */
import { readFileSync } from 'node:fs';
import { setTimeout as pause } from 'node:timers/promises';
import { createContext, runInContext } from 'node:vm';
import { type HostSettings, needsOwnHost } from '../host/settings';
import { findBox, middleOf, touchedBox } from './boxes';
import { createDrawing } from './drawing';
import { createNativeHalf } from './nativeHalf';
import { type Box, isScroller, type Point, type Screen, textsOf } from './nodes';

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

const PATIENCE = 10_000;
const bundles = new Map<string, string>();

function bundleOf(file: string): string {
  const text = bundles.get(file) ?? readFileSync(`dist/phones/${file}`, 'utf8');
  bundles.set(file, text);
  return text;
}

/** Ann's phone, unless the settings name somebody else, or nobody. */
export function startPhone(screen: Screen, changes: HostSettings = {}) {
  const { platform } = screen;
  const settings: HostSettings = { user: { name: 'ann', isSolvo: false }, ...changes };
  const [file, screenName] = needsOwnHost(settings)
    ? [`${platform}.otherHost.js`, 'OwnHost']
    : [`${platform}.js`, 'GvmMobileApp'];
  const callable: Partial<{ [Name in keyof Callable]: () => Callable[Name] }> = {};
  const call = <Name extends keyof Callable>(name: Name): Callable[Name] => {
    const get = callable[name];
    if (!get) throw new Error(`The ${platform} bundle does not offer ${name}`);
    return get();
  };
  const drawing = createDrawing(screen);
  const tellApp = (name: string, payload?: unknown) => call('RCTDeviceEventEmitter').emit(name, payload);
  const nativeModule = createNativeHalf(drawing, tellApp, settings);
  const timers = new Set<Timer>();
  const keep = (timer: Timer) => {
    timers.add(timer);
    return timer;
  };
  const globals = createContext({
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: keyof Callable, get: () => never) => Object.assign(callable, { [name]: get }),
    __turboModuleProxy: nativeModule,
    nativeModuleProxy: new Proxy({}, { get: (_, name) => nativeModule(String(name)) }),
    nativeFabricUIManager: drawing.nativeFabricUIManager,
    nativePerformanceNow: () => performance.now(),
    nativeLoggingHook() {},
    requestAnimationFrame: (draw: (time: number) => void) => keep(setTimeout(() => draw(performance.now()), 16)),
    cancelAnimationFrame: clearTimeout,
    setTimeout: (run: Run, delay: number, ...values: unknown[]) => keep(setTimeout(run, delay, ...values)),
    setInterval: (run: Run, delay: number, ...values: unknown[]) => keep(setInterval(run, delay, ...values)),
    ...{ clearTimeout, clearInterval, setImmediate, clearImmediate },
  });
  runInContext('globalThis.global = globalThis', globals);
  runInContext(bundleOf(file), globals, { filename: file });

  const errors: unknown[] = [];
  const { console: output, ErrorUtils } = globals as unknown as Globals;
  output.error = (...error) => errors.push(...error);
  ErrorUtils.setGlobalHandler((error) => errors.push(error));
  call('AppRegistry').runApplication(screenName, { rootTag: 1, initialProps: {} });

  const texts = () => drawing.boxes().flatMap(({ node, path }) => (path.length === 0 ? textsOf(node) : []));
  function found(name: string): Box {
    const box = findBox(drawing.boxes(), name);
    if (!box) throw new Error(`There is no "${name}" on ${platform}, but ${JSON.stringify(texts())}`);
    return box;
  }

  /** Scrolls down to what lies below the window. */
  function reveal({ page, height, path }: Box): void {
    const scroller = path.findLast(isScroller);
    const below = page.y + height - (screen.height - screen.bars.bottom);
    if (scroller && below > 0) drawing.scrollTo(scroller, 0, drawing.scrollOf(scroller).y + below + height);
  }

  /** One finger: it goes down at the first point, by way of the others, and is lifted at the last. */
  function touch(...[start, ...way]: readonly [Point, ...Point[]]): void {
    const target = touchedBox(drawing.boxes(), start)?.node;
    if (!target) throw new Error(`Nothing takes a touch at ${start.x}, ${start.y}`);
    let timestamp = performance.now();
    const tell = (event: string, { x, y }: Point, isDown = true) => {
      timestamp += 16;
      const finger = { identifier: 1, target: target.handle, timestamp, pageX: x, pageY: y };
      drawing.tell(target, event, { ...finger, touches: isDown ? [finger] : [], changedTouches: [finger] });
    };
    tell('topTouchStart', start);
    for (const point of way) tell('topTouchMove', point);
    tell('topTouchEnd', way.at(-1) ?? start, false);
  }

  return {
    /** The page would go on asking for its list. */
    switchOff: () => timers.forEach(clearTimeout),
    drawing,
    hasWebPages: nativeModule('RNCWebViewModule') !== null,
    errors,
    texts,
    /** An event of the app around the screen. */
    tellApp,
    press(name: string) {
      reveal(found(name));
      touch(middleOf(found(name)));
    },
    /** As VoiceOver does: left to itself, it touches the middle of a control, whatever lies there. */
    activate: (name: string) => drawing.tell(found(name).node, 'topAccessibilityTap', {}),
    drag(name: string, dx: number, dy: number) {
      const from = middleOf(found(name));
      const at = (share: number) => ({ x: from.x + dx * share, y: from.y + dy * share });
      touch(from, ...Array.from({ length: 10 }, (_, step) => at((step + 1) / 10)));
    },
    type: (name: string, text: string) => drawing.tell(found(name).node, 'topChange', { text, eventCount: 1 }),
    submit: (name: string, text: string) => drawing.tell(found(name).node, 'topSubmitEditing', { text }),
    /** Scrolls whatever the view lies in. */
    scroll(name: string, x: number, y: number) {
      const scroller = found(name).path.findLast(isScroller);
      if (scroller) drawing.scrollTo(scroller, x, y);
    },
    async waitFor(name: string) {
      const end = Date.now() + PATIENCE;
      while (!findBox(drawing.boxes(), name) && Date.now() < end) await pause(20);
      found(name);
    },
    /** Until nothing has moved for a while. */
    async rest() {
      do await pause(60);
      while (Date.now() - drawing.changedAt() < 250);
    },
  };
}
