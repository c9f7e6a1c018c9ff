/*
 * Runs the real application context against simulated host modules, storage, randomness and a
 * virtual clock. The `aContext` helper builds a context and a list SDK around one state store
 * manager, and the tests then call `setup` with the modules from `host` when they need them.
 * Loading and restoring are asynchronous, so the tests pass virtual time before they check the
 * results. Localized resources belong to the process and not to one context, so a test that
 * expects them to be missing depends on no earlier `setup` having left them behind. The smaller
 * helpers are tested on their own, with hand-made devices and modules.
 */
import { expect, test, vi } from 'vitest';
import { resetResources } from '~/resources/current';
import { createListSdk } from '~/sdk/facade/createListSdk';
import type { AppInfoModule, LocalizationModule, NativeModuleRegistryType } from '~/sdk/model/hostModules';
import { reducers } from '~/start/reducers';
import { createSignInPrompt } from '../../../dev/host/account';
import { createCallLog } from '../../../dev/host/callLog';
import { createHostModules } from '../../../dev/host/hostModules';
import { createRandom } from '../../../dev/simulation/random';
import { SimulatedStorage } from '../../../dev/simulation/storage';
import { VirtualTime } from '../../../dev/simulation/virtualTime';
import { createApplicationContext } from './applicationContext';
import { AppSessionData } from './appSessionData';
import { NativeModuleManager } from './hostModules';
import { createLocalizationHelper } from './localizationHelper';
import { createPlatformHelper } from './platformHelper';

const host = (): NativeModuleRegistryType => createHostModules(() => ({}), createSignInPrompt(), createCallLog());
const size = { width: 390, height: 844, scale: 3, fontScale: 1 };

/**
 * The context's factory returns the list SDK made here, so `tools` shows the internals of the same
 * SDK that the context sets up. Sharing `stateStoreManager` does the same for the store.
 */
function aContext() {
  const time = new VirtualTime();
  const device = {
    clock: { now: () => time.now },
    randomBytes: createRandom(1).bytes,
    device: { os: 'android', screen: () => size, window: () => size },
    notificationPermission: { check: async () => true, request: async () => true },
  };
  const { listSdk, stateStoreManager, tools } = createListSdk({
    ...device,
    timers: time.createTimers().timers,
    // Rejects with a `TypeError`, as `fetch` does when the network fails.
    fetch: () => Promise.reject(new TypeError('No network')),
    storage: new SimulatedStorage(time).open().storage,
    stored: {},
    onReplayFailure: () => undefined,
  });
  return {
    context: createApplicationContext({ ...device, stateStoreManager, createListSdk: () => listSdk }),
    tools,
    time,
  };
}

// No step of `setup` has run here, so each getter that depends on one throws its own error.
test('before the setup, only theme and fonts are available', () => {
  const { context } = aContext();
  expect(context.getThemeManager().getCurrentTheme()).toBeDefined();
  expect(() => context.getLocalizationManager()).toThrow('Resources can not be used before injecting native modules');
  expect(() => context.getListSdk()).toThrow(new ReferenceError('ListSDK is not initialized'));
  expect(() => context.getStateStore()).toThrow('store is not yet created');
});

test('throws when a missing module is requested, and ends the setup if the list SDK needs it', async () => {
  const { context, tools, time } = aContext();
  context.setup(host());
  expect(context.getLocalizationManager().getCurrentLocale()).toBe('en_US');
  expect(() => context.getLocationModule()).toThrow('LOCATION');
  await time.pass(0);
  // Session info and window size must reach the list SDK unchanged. The unequal sides, 390 and
  // 844, would reveal swapped dimensions.
  expect(tools.sessionData.getData()).toMatchObject({
    ...context.getSessionInfo(),
    screenWidth: 390,
    screenHeight: 844,
  });

  const { context: other } = aContext();
  // The first context has already loaded the localized resources. Without this reset, the last
  // expectation would find those instead of throwing.
  resetResources();
  const { METRIC_LOGGER: _, ...without } = host();
  expect(() => other.setup(without)).toThrow(/^Unable to initialize ListSdk for ApplicationContext\. .*METRIC_LOGGER/);
  // The SDK is stored before its modules are passed on, so it can be read even after a failed
  // setup. The resources can't, because their step comes later.
  expect(other.getListSdk()).toBeDefined();
  expect(() => other.getLocalizationManager()).toThrow();
});

test('a second main page gets the same restored store as the first', async () => {
  const { context, time } = aContext();
  context.setup(host());
  const restoredPages: string[] = [];
  const onRestored = (page: string) => () => {
    // The list SDK must not have its store yet when the page is called back.
    expect(() => context.getListSdk().getStateStore()).toThrow();
    restoredPages.push(page);
  };
  context.initializeStateStore(reducers, onRestored('first'));
  // The store exists as soon as the call returns; only the callback and the list SDK wait for the
  // stored state.
  const store = context.getStateStore();
  expect(restoredPages).toEqual([]);
  await time.pass(0);
  expect(context.getListSdk().getStateStore()).toBe(store);

  // Passing the same `reducers` object is what makes the second page reuse the store. Its callback
  // still runs.
  context.initializeStateStore(reducers, () => restoredPages.push('second'));
  await time.pass(0);
  expect(restoredPages).toEqual(['first', 'second']);
  expect(context.getStateStore()).toBe(store);
});

test.each([
  [{ os: 'ios', isPad: true }, 320, 480, true],
  [{ os: 'ios', isPad: false }, 1024, 1366, false],
  [{ os: 'android' }, 600, 1024, true],
  [{ os: 'android' }, 1024, 599, false],
])('detects a tablet: %j with %d by %d points', (device, width, height, isTablet) => {
  const helper = createPlatformHelper({ ...device, screen: () => ({ width, height, scale: 1, fontScale: 1 }) });
  expect(helper.isTabletPlatform()).toBe(isTablet);
});

test('isEnUSLocale also requires the US marketplace', () => {
  const modules = new NativeModuleManager();
  const module = { currentLocale: 'en_US', currentMarketplaceId: 'UK' } as LocalizationModule;
  modules.setModule({ type: 'LOCALIZATION', module });
  const helper = createLocalizationHelper(modules);
  expect([helper.isEnUSLocale(), helper.isCurrentLocaleEnUS(), helper.isUKMarketplace()]).toEqual([false, true, true]);
});

test('session data is empty until loaded, and a failed load is retried', async () => {
  const { context, tools, time } = aContext();
  context.setup(host());
  await time.pass(0);
  // Creating the instance reads nothing yet, so the spy below is in place before the first load.
  const session = new AppSessionData(tools.modules, createRandom(1).bytes);
  const app: AppInfoModule = context.getAppInfoModule();
  const installId = vi.spyOn(app, 'getApplicationInstallIdAsync').mockRejectedValueOnce(new Error('Not yet'));
  // Both rounds see an empty object, because a call returns before the load that it starts has
  // finished. The first load rejects and the second fills the data for the check after the loop.
  for (const _ of ['fails', 'succeeds']) {
    expect(session.getSessionData()).toEqual({});
    await time.pass(0);
  }
  expect(session.getSessionData()).toMatchObject({ appName: 'Gvm', marketplaceId: 'US', locale: 'en_US' });
  // Two calls are one failure and one success: once the data is there, reading it doesn't load
  // again.
  expect(installId).toHaveBeenCalledTimes(2);
});
