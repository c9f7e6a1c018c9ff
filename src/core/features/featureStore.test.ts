import { expect, test } from 'vitest';
import type { EnvironmentModule, LocalizationModule } from '~/sdk/model/hostModules';
import { appLoad, appStateReducer } from '~/state/appState';
import type { IAppState } from '~/state/state';
import { NativeModuleManager } from '../context/hostModules';
import { createBaseFeatureStore } from './current';
import type { AbstractFeatureStore } from './featureStore';

type Host = { realm?: string; locale?: string; version?: string; isBeta?: boolean; os?: string; apiLevel?: number };

function aStore({ realm = 'US', locale = 'en_US', version = '30.0', isBeta = false, os = 'android', apiLevel }: Host) {
  const modules = new NativeModuleManager();
  const localization = { currentMarketplaceId: realm, currentLocale: locale } as LocalizationModule;
  modules.setModule({ type: 'LOCALIZATION', module: localization });
  modules.setModule({ type: 'ENVIRONMENT', module: { isMobileBetaBuild: () => isBeta } as EnvironmentModule });
  modules.setModule({ type: 'APP_INFO', module: { APP_VERSION: version } as never });
  return createBaseFeatureStore(modules, { os, apiLevel });
}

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

test.each<[string, Host, Partial<AbstractFeatureStore>, Partial<Record<keyof AbstractFeatureStore, boolean>>]>([
  [
    'the marketplace opens features',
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
    'the UK has categories in beta builds only',
    { realm: 'UK' },
    {},
    { isShareEnabled: false, isCategorizationEnabled: false },
  ],
  [
    '… and there it has them',
    { realm: 'UK', isBeta: true },
    {},
    { isShareEnabled: false, isCategorizationEnabled: true },
  ],
  [
    'a replaced method changes what is built on it, where the version allows it',
    {},
    { isTreskEnabled: on },
    { isTreskIntegrationEnabledSelector: true, isInStoreEnabled: true },
  ],
  [
    'opening the fast path does not open the store integration on an old version',
    { version: '18.3' },
    { isTreskEnabled: on, isFastPathFeatureSupported: on },
    { isTreskIntegrationEnabledSelector: false, isFastPathFeatureSupported: true, isInStoreEnabled: false },
  ],
  [
    'without store integration the in-store view follows the store selector',
    {},
    { isTreskEnabled: on, isTreskIntegrationEnabledSelector: off, isIntegratedListStoreSelectorInStoreEnabled: on },
    { isInStoreEnabled: true, isIntegratedListStoreSelectorInStoreEnabledSelector: true },
  ],
  [
    'the reminder needs its language and its marketplace',
    { realm: 'UK' },
    { isUVZRemoteUpdateReminderTrivexEnabledSelector: on },
    { isUVZRemoteUpdateReminderEnabledSelector: false },
  ],
  [
    'Android 10 needs leave of its own for geofences',
    { apiLevel: 29 },
    {},
    { isGeofenceFeatureSupported: false, isFastPathFeatureSupported: true },
  ],
  [
    '… has it',
    { apiLevel: 29 },
    { shouldShowGeofenceForAndroid10EnabledSelector: on },
    { isGeofenceFeatureSupported: true },
  ],
  [
    '… and no beta build has it',
    { apiLevel: 29, isBeta: true },
    { shouldShowGeofenceForAndroid10EnabledSelector: on },
    { isGeofenceFeatureSupported: false },
  ],
  [
    'each system counts its versions by itself',
    { os: 'ios', version: '15.13' },
    {},
    { isProfilePickerRetiredSelector: true },
  ],
  ['… Android is further on', { version: '15.13' }, {}, { isProfilePickerRetiredSelector: false }],
])('%s', (_, host, replaced, expected) => {
  const store = Object.assign(aStore(host), replaced);
  for (const [name, isEnabled] of Object.entries(expected)) {
    // As screens use it: found by name, without its store.
    const selector = store[name as 'isShareEnabled'];
    expect([name, selector(aState())]).toEqual([name, isEnabled]);
  }
});

test('a host without modules has no profile picker version, and membership is what the host last told', () => {
  const store = createBaseFeatureStore(new NativeModuleManager(), { os: 'android' });
  expect(store.isVIROForProfilePickerSupported()).toBe(false);
  expect(() => store.isFastPathFeatureSupported()).toThrow('APP_INFO');
  expect(store.isSolvoUserSelector(aState())).toBe(false);
  store.setUserInfo({ isSolvo: true } as never);
  expect(store.isSolvoUserSelector(aState())).toBe(true);
  store.setUserInfo(undefined);
  expect(store.isSolvoUserSelector(aState())).toBe(false);
});

test.each([
  ['Y', true],
  ['y', false],
])('a launch address with the geofence banner %s', (geofenceBanner, isShown) => {
  const selector = aStore({}).shouldShowGeofenceIngressBannerForMarketingSelector;
  expect(selector(aState({ geofenceBanner }))).toBe(isShown);
});
