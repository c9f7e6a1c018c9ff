/**
 * Runs a phone bundle without a phone: React Native's real code, with mocks of its native half. The bundle's global
 * scope has only what phones have, and nothing else of browsers or Node.
 */
import { readFileSync } from 'node:fs';
import { createContext, runInContext } from 'node:vm';
import { type HostSettings, needsCustomHost } from '../host/settings';
import { centerOf, findBox, findTouchTarget } from './boxes';
import { createMockNativeModules } from './mockNativeModules';
import { type Box, isScrollView, type Node, type Point, type Screen, textsOf } from './nodes';
import { createRenderer } from './renderer';
import { createVirtualClock } from './virtualClock';

/** The functions that React Native registers for the native half to call. */
type Callable = {
  AppRegistry: { runApplication(name: string, parameters: object): void };
  RCTDeviceEventEmitter: { emit(name: string, payload: unknown): void };
};
type Globals = {
  Date: DateConstructor;
  console: { error(...error: unknown[]): void };
  ErrorUtils: { setGlobalHandler(handler: (error: unknown) => void): void };
};
export type Phone = ReturnType<typeof startPhone>;

/** In virtual time. In real time, a failing wait takes much less. */
const WAIT_TIMEOUT_MS = 30_000;
const bundles = new Map<string, string>();

function readBundle(file: string): string {
  const code = bundles.get(file) ?? readFileSync(`dist/phones/${file}`, 'utf8');
  bundles.set(file, code);
  return code;
}

/** Starts the screen with Ann signed in. Settings can name another customer, or `undefined` for none. */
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
  const clock = createVirtualClock();
  const renderer = createRenderer(screen, clock);
  const emitAppEvent = (name: string, payload?: unknown) => call('RCTDeviceEventEmitter').emit(name, payload);
  const { appModules, findModule, announcements } = createMockNativeModules(renderer, emitAppEvent, settings, clock);
  const context = createContext({
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: keyof Callable, get: () => never) => Object.assign(callable, { [name]: get }),
    __turboModuleProxy: findModule,
    // Like phones, returns `null` for a module that the app doesn't have.
    nativeModuleProxy: new Proxy(appModules, { get: (modules, name) => modules[String(name)] ?? null }),
    nativeFabricUIManager: renderer.nativeFabricUIManager,
    nativeLoggingHook() {},
    ...clock.globals,
    ...{ setImmediate, clearImmediate },
  });
  const globals = runInContext('globalThis.global = globalThis', context) as Globals;
  globals.Date = clock.wrapDate(globals.Date);
  runInContext(readBundle(file), context, { filename: file });

  const errors: unknown[] = [];
  globals.console.error = (...error) => errors.push(...error);
  globals.ErrorUtils.setGlobalHandler((error) => errors.push(error));
  call('AppRegistry').runApplication(screenName, { rootTag: 1, initialProps: {} });

  const texts = () => renderer.boxes().flatMap(({ node, path }) => (path.length === 0 ? textsOf(node) : []));
  function getBox(name: string): Box {
    const box = findBox(renderer.boxes(), name);
    if (!box) throw new Error(`There is no "${name}" on ${platform}, but ${JSON.stringify(texts())}`);
    return box;
  }

  /** If the box lies below the window, scrolls it to the middle of the list or sheet around it. */
  function scrollIntoView({ page, height, path }: Box): void {
    if (page.y + height <= screen.height - screen.bars.bottom) return;
    const heightOf = (node: Node) => renderer.boxOf(node)?.height ?? 0;
    const canScrollDown = (node: Node) => node.children.some((content) => heightOf(content) > heightOf(node));
    const scroller = path.findLast((node) => isScrollView(node) && canScrollDown(node));
    const frame = scroller && renderer.boxOf(scroller);
    if (!frame) return;
    const distance = page.y + height / 2 - (frame.page.y + frame.height / 2);
    renderer.scrollTo(scroller, 0, renderer.scrollOf(scroller).y + distance);
  }

  /**
   * Finds the view under the first point. Returns a function that puts one finger down there, moves it through the other
   * points and lifts it at the last: phones queue these events while the screen renders.
   */
  function queueTouch(...[start, ...path]: readonly [Point, ...Point[]]): () => void {
    const target = findTouchTarget(renderer.boxes(), start)?.node;
    if (!target) throw new Error(`Nothing takes a touch at ${start.x}, ${start.y}`);
    let timestamp = clock.now();
    const emit = (event: string, { x, y }: Point, isDown = true) => {
      timestamp += 16;
      const finger = { identifier: 1, target: target.handle, timestamp, pageX: x, pageY: y };
      renderer.emit(target, event, { ...finger, touches: isDown ? [finger] : [], changedTouches: [finger] });
    };
    return () => {
      emit('topTouchStart', start);
      for (const point of path) emit('topTouchMove', point);
      emit('topTouchEnd', path.at(-1) ?? start, false);
    };
  }

  return {
    /** Ends the poller, which would otherwise keep requesting the list. */
    stopTimers: clock.stop,
    renderer,
    hasWebPages: findModule('RNCWebViewModule') !== null,
    errors,
    announcements,
    texts,
    /** Emits an event of the host app. */
    emitAppEvent,
    tap(name: string) {
      scrollIntoView(getBox(name));
      queueTouch(centerOf(getBox(name)))();
    },
    /** Returns a function that taps the box, even if it has moved in the meantime. */
    queueTap: (name: string) => queueTouch(centerOf(getBox(name))),
    /** Returns a function that taps the current place of the box, even if another view has moved there. */
    aimAt(name: string): () => void {
      const center = centerOf(getBox(name));
      return () => queueTouch(center)();
    },
    /** Activates a control as VoiceOver does. If a control ignores this, VoiceOver taps its center. */
    activate: (name: string) => renderer.emit(getBox(name).node, 'topAccessibilityTap', {}),
    /** VoiceOver's gesture to go back. The innermost view around the named one that handles it receives it. */
    goBack(name: string) {
      const handler = getBox(name).path.findLast(({ props }) => props.onAccessibilityEscape);
      if (handler) renderer.emit(handler, 'topAccessibilityEscape', {});
    },
    drag(name: string, dx: number, dy: number) {
      scrollIntoView(getBox(name));
      const from = centerOf(getBox(name));
      const at = (share: number) => ({ x: from.x + dx * share, y: from.y + dy * share });
      queueTouch(from, ...Array.from({ length: 10 }, (_, step) => at((step + 1) / 10)))();
    },
    type: (name: string, text: string) => renderer.emit(getBox(name).node, 'topChange', { text, eventCount: 1 }),
    submit: (name: string, text: string) => renderer.emit(getBox(name).node, 'topSubmitEditing', { text }),
    /** Scrolls the innermost scroll view around the named view. */
    scroll(name: string, x: number, y: number) {
      const scroller = getBox(name).path.findLast(isScrollView);
      if (scroller) renderer.scrollTo(scroller, x, y);
    },
    async waitFor(name: string) {
      const end = clock.now() + WAIT_TIMEOUT_MS;
      while (!findBox(renderer.boxes(), name) && clock.now() < end) await clock.pass(20);
      getBox(name);
    },
    async waitUntilGone(name: string) {
      const end = clock.now() + WAIT_TIMEOUT_MS;
      while (findBox(renderer.boxes(), name) && clock.now() < end) await clock.pass(20);
      if (findBox(renderer.boxes(), name)) throw new Error(`"${name}" stays on the screen`);
    },
    /** Waits until nothing has changed on the screen for 250 ms. */
    async waitUntilIdle() {
      do await clock.pass(60);
      while (clock.now() - renderer.changedAt() < 250);
    },
  };
}
