/**
 * Shows the list from the phones' bundles without a phone, and ticks an item. React Native runs as it is, over stand-ins
 * for its native half and with the language alone: whatever browsers and Node have besides is missing, as it is on phones.
 */
import { readFileSync } from 'node:fs';
import { createContext, runInContext } from 'node:vm';
import { createDrawing } from './drawing';
import { createNativeHalf, type Platform } from './nativeHalf';

/** What React Native's own start leaves for the native half to call. */
type Callable = {
  AppRegistry: { runApplication(name: string, parameters: object): void };
  RCTDeviceEventEmitter: { emit(name: string, payload: unknown): void };
};
type Phone = {
  console: { error(error: unknown): void };
  ErrorUtils: { setGlobalHandler(handler: (error: unknown) => void): void };
};

const PATIENCE = 10_000;

for (const platform of ['android', 'ios'] as const) await tryList(platform);
process.exit(); // the poller would go on

async function tryList(platform: Platform): Promise<void> {
  const callable: Partial<{ [Name in keyof Callable]: () => Callable[Name] }> = {};
  const call = <Name extends keyof Callable>(name: Name): Callable[Name] => {
    const get = callable[name];
    if (!get) throw new Error(`The ${platform} bundle does not offer ${name}`);
    return get();
  };
  const drawing = createDrawing();
  const nativeModule = createNativeHalf(platform, (name, payload) => call('RCTDeviceEventEmitter').emit(name, payload));
  const phone = createContext({
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: keyof Callable, get: () => never) => Object.assign(callable, { [name]: get }),
    __turboModuleProxy: nativeModule,
    nativeModuleProxy: new Proxy({}, { get: (_, name) => nativeModule(String(name)) }),
    nativeFabricUIManager: drawing.nativeFabricUIManager,
    nativePerformanceNow: () => performance.now(),
    nativeLoggingHook() {},
    requestAnimationFrame: (draw: (time: number) => void) => setTimeout(() => draw(performance.now()), 16),
    ...{ setTimeout, clearTimeout, setInterval, clearInterval, setImmediate, clearImmediate },
  });
  runInContext('globalThis.global = globalThis', phone);
  runInContext(readFileSync(`dist/phones/${platform}.js`, 'utf8'), phone, { filename: `${platform}.js` });

  const errors: unknown[] = [];
  const { console: output, ErrorUtils } = phone as unknown as Phone;
  output.error = (error) => errors.push(error);
  ErrorUtils.setGlobalHandler((error) => errors.push(error));
  call('AppRegistry').runApplication('GvmMobileApp', { rootTag: 1, initialProps: {} });

  async function waitFor(text: string) {
    const isShown = () => drawing.texts().includes(text);
    const end = Date.now() + PATIENCE;
    while (!isShown() && Date.now() < end) await new Promise((resolve) => setTimeout(resolve, 50));
    // Some errors take away only a part of the page.
    if (isShown() && errors.length === 0) return;
    console.error(`On ${platform} there should be "${text}", without errors, but there is`, drawing.texts(), ...errors);
    process.exit(1);
  }
  await waitFor('Spinach');
  drawing.press('Spinach_checkbox');
  await waitFor('Spinach moved to Completed.');
  console.log(`The list works on ${platform}`);
}
