/*
 * Checks which features are on for a given marketplace, version, build and system, and how
 * replacing single methods affects the rest. `aStore` installs a host for the whole process and
 * returns a new store, while `aState` makes the state that selectors receive. Tests that build a
 * store themselves must therefore set the host first, or they would use the one left by an earlier
 * test. The table covers replacement on an instance, and a later test covers subclasses.
 */
import { expect, test } from 'vitest';
import type { EnvironmentModule, LocalizationModule } from '~/sdk/model/hostModules';
import { appLoad, appStateReducer } from '~/state/appState';
import type { IAppState } from '~/state/state';
import { setHost } from '../context/currentHost';
import { NativeModuleManager } from '../context/hostModules';
import { AbstractFeatureStore } from './featureStore';

type Host = {
  realm?: string;
  locale?: string;
  /**
   * Unknown, because the table also passes a number and `null`, as some hosts do.
   */
  version?: unknown;
  isBeta?: boolean;
  os?: string;
  apiLevel?: number;
};

/**
 * The defaults describe a release build of version 30.0 on Android in the US, so a row names only
 * what differs from that.
 */
function aStore({ realm = 'US', locale = 'en_US', version = '30.0', isBeta = false, os = 'android', apiLevel }: Host) {
  const modules = new NativeModuleManager();
  const localization = { currentMarketplaceId: realm, currentLocale: locale } as LocalizationModule;
  modules.setModule({ type: 'LOCALIZATION', module: localization });
  modules.setModule({ type: 'ENVIRONMENT', module: { isMobileBetaBuild: () => isBeta } as EnvironmentModule });
  // The cast lets versions through that the module's type doesn't allow.
  modules.setModule({ type: 'APP_INFO', module: { APP_VERSION: version } as never });
  setHost(modules, { os, apiLevel });
  return new AbstractFeatureStore();
}

/**
 * Runs the real reducer on a launch action, so the query reaches the selectors as it would from a
 * launch URL. Only `appState` is filled, so a selector that needs another part of the state can't
 * be tested with it.
 */
const aState = (query: Record<string, string> = {}) => {
  const ingressInfo = { url: '', query: new Map(Object.entries(query)) };
  return {
    appState: appStateReducer(
      undefined,
      appLoad(() => {}, 'active', ingressInfo),
    ),
  } as IAppState;
};

const on = () => true;
const off = () => false;

// Each row has a title, the host, the methods to replace and the expected result by feature name.
// A row lists only the features it is about.
test.each<[string, Host, Partial<AbstractFeatureStore>, Partial<Record<keyof AbstractFeatureStore, boolean>>]>([
  [
    'the US marketplace enables features',
    { realm: 'US' },
    {},
    {
      isGeofenceEnabled: true,
      isSelectStoreEnabled: true,
      isShareEnabled: true,
      isPublishToAmplitudeEnabled: true,
      isKeywordRecommendationsEnabled: true,
      isCategorizationEnabled: true,
      isListSdkV2Enabled: false,
      isAddItemButtonRedesignEnabled: true,
    },
  ],
  [
    'the UK has no categories in release builds',
    { realm: 'UK' },
    {},
    { isShareEnabled: false, isCategorizationEnabled: false },
  ],
  [
    'the UK has categories in beta builds',
    { realm: 'UK', isBeta: true },
    {},
    { isShareEnabled: false, isCategorizationEnabled: true },
  ],
  [
    'replacing a method changes the selectors that depend on it, if the version supports them',
    {},
    { isTreskEnabled: on },
    { isTreskIntegrationEnabledSelector: true, isInStoreEnabled: true },
  ],
  [
    'replacing the fast-path method does not enable store integration on an old version',
    { version: '18.3' },
    { isTreskEnabled: on, isFastPathFeatureSupported: on },
    { isTreskIntegrationEnabledSelector: false, isFastPathFeatureSupported: true, isInStoreEnabled: false },
  ],
  [
    'without store integration, the in-store view depends on the store selector',
    {},
    { isTreskEnabled: on, isTreskIntegrationEnabledSelector: off, isIntegratedListStoreSelectorInStoreEnabled: on },
    { isInStoreEnabled: true, isIntegratedListStoreSelectorInStoreEnabledSelector: true },
  ],
  [
    'the reminder requires the US marketplace',
    { realm: 'UK' },
    { isUVZRemoteUpdateReminderTrivexEnabledSelector: on },
    { isUVZRemoteUpdateReminderEnabledSelector: false },
  ],
  [
    'Android 10 has no geofences by default',
    { apiLevel: 29 },
    {},
    { isGeofenceFeatureSupported: false, isFastPathFeatureSupported: true },
  ],
  [
    'Android 10 has geofences with its own flag',
    { apiLevel: 29 },
    { shouldShowGeofenceForAndroid10EnabledSelector: on },
    { isGeofenceFeatureSupported: true },
  ],
  [
    'beta builds on Android 10 never have geofences',
    { apiLevel: 29, isBeta: true },
    { shouldShowGeofenceForAndroid10EnabledSelector: on },
    { isGeofenceFeatureSupported: false },
  ],
  [
    'iOS supports the new profile picker from 15.13',
    { os: 'ios', version: '15.13' },
    {},
    { isProfilePickerRetiredSelector: true },
  ],
  [
    'Android supports the new profile picker only from 20.13',
    { version: '15.13' },
    {},
    { isProfilePickerRetiredSelector: false },
  ],
  ['the host returns its version as a number', { version: 30 }, {}, { isFastPathFeatureSupported: true }],
  ['the host returns no version', { version: null }, {}, { isFastPathFeatureSupported: false }],
])('%s', (_, host, replaced, expected) => {
  // Puts the replacements on the instance, where they hide the class's methods. Other features see
  // them because they look methods up on the store when called.
  const store = Object.assign(aStore(host), replaced);
  for (const [name, isEnabled] of Object.entries(expected)) {
    // The cast picks one member's type so that a feature chosen by name can be called. Whether it
    // is a selector is checked on a fresh store, because `Object.assign` has made the replaced
    // methods own properties of this one.
    const feature = store[name as 'isShareEnabled'];
    // Call selectors without the store, as `useSelector` does.
    const isSelector = Object.hasOwn(new AbstractFeatureStore(), name);
    // Ordinary methods live on the prototype and need the store as `this`. The name is part of the
    // comparison so that a failure shows which feature was wrong.
    expect([name, isSelector ? feature(aState()) : feature.call(store, aState())]).toEqual([name, isEnabled]);
  }
});

test('a host can extend the class, and selectors then use its methods', () => {
  class HostFeatureStore extends AbstractFeatureStore {
    /**
     * This field is assigned only after the base constructor has finished, whereas the method
     * below is already there while it runs.
     */
    override isListSdkV2Enabled = on;
    override isTreskEnabled() {
      return this.stageName === 'Beta';
    }
  }
  // Called only to install the default host; the store it returns isn't used.
  aStore({});
  const [store, other] = [new HostFeatureStore(false, 'Beta'), new HostFeatureStore()];
  expect(store.isListSdkV2Enabled()).toBe(true);
  // Destructuring takes the selector off its store, so it has to remember which one it belongs to.
  // Only the first store has the stage `Beta`, hence `true` and `false`.
  expect([store, other].map(({ isInStoreEnabled }) => isInStoreEnabled(aState()))).toEqual([true, false]);
});

// Without modules, the profile picker check returns `false`, while the fast-path check passes on
// the error about the missing `APP_INFO`.
test('without host modules there is no profile picker, and membership follows the latest user info', () => {
  setHost(new NativeModuleManager(), { os: 'android' });
  const store = new AbstractFeatureStore();
  expect(store.isVIROForProfilePickerSupported()).toBe(false);
  expect(() => store.isFastPathFeatureSupported()).toThrow('APP_INFO');
  expect(store.isSolvoUserSelector(aState())).toBe(false);
  // User info is kept in the store and not in the state: the selector's answer changes although
  // each state is built the same way.
  store.setUserInfo({ isSolvo: true } as never);
  expect(store.isSolvoUserSelector(aState())).toBe(true);
  // Passing `undefined` clears the user info, so membership ends.
  store.setUserInfo(undefined);
  expect(store.isSolvoUserSelector(aState())).toBe(false);
});

// Only a capital `Y` counts; the comparison is case-sensitive.
test.each([
  ['Y', true],
  ['y', false],
])('a launch URL with geofenceBanner=%s shows the banner: %s', (geofenceBanner, isShown) => {
  const selector = aStore({}).shouldShowGeofenceIngressBannerForMarketingSelector;
  expect(selector(aState({ geofenceBanner }))).toBe(isShown);
});
