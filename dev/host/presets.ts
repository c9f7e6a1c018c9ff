/**
 * Host settings for each of the larger features, so that they can be tried without knowing their flags. The panel lists
 * the presets, `?host=stores` opens one, and tests start from them.
 */
import { capitol } from '../services/places';
import type { HostSettings } from './settings';

type Preset = { readonly title: string; readonly settings: HostSettings };

/** Opens a sheet for new items. Without this flag, they are typed into the list, without suggestions. */
const addItemView = { isRecommendationsEnabledForAddItemAffordance: true };

/** A phone with a position, in an app that supports aisles and the pages of local markets. */
const inMadison = {
  position: capitol,
  permissions: { location: true, notifications: true },
  modules: { APP_INFO: { APP_VERSION: '20.5' }, CLM_SUBNAV: true },
} as const satisfies HostSettings;

const shoppingOnline = {
  ...inMadison,
  flags: {
    isStoreSelectorEnabledSelector: true,
    isStoreSelectionCarouselEnabled: true,
    isIntegratedListEnabledSelector: true,
    isIntegratedListStoreSelectorInStoreEnabledSelector: true,
    isIntegratedListStoreSelectorDeliveryEnabledSelector: true,
    isIntegratedListStoreSelectorPickupEnabledSelector: true,
    isInStoreBrandGVMEnabledSelector: true,
    isFastPathFeatureSupported: true,
    isOrderMyGroceryEnabledSelector: true,
    isStatusAwareStoreSelectorLaunched: true,
    isStatusAwareStoreSelectorV1Enabled: true,
    isCsrfProtectionEnabledSelector: true,
    isInStoreSortingEnabled: false,
    isAccordionHeaderEnabledSelector: true,
  },
} as const satisfies HostSettings;

const shoppingTabs = {
  ...inMadison,
  treatments: { FENNOR_BAZRO_SHOPPING_TABS_395163: 'T1' },
  flags: {
    isTabFrameworkWithShoppingTabEnabledSelector: true,
    isIntegratedListEnabledSelector: true,
    isStoreSelectorEnabledSelector: true,
    isIntegratedListStoreSelectorInStoreEnabledSelector: true,
    isFastPathFeatureSupported: true,
    isInStoreSortingEnabled: true,
    isOrgFeatureGroupingEnabledSelector: true,
    isCsrfProtectionEnabledSelector: true,
  },
} as const satisfies HostSettings;

export const presets = {
  today: { title: "The chain's app today", settings: {} },
  stores: {
    title: 'Stores and aisles',
    settings: {
      position: capitol,
      permissions: { location: true, notifications: true },
      modules: {
        // Beta builds ask for feedback on notifications.
        ENVIRONMENT: { isMobileBetaBuild: true },
        EVENT_DISPATCHER: true,
      },
      flags: {
        isTreskIntegrationEnabledSelector: true,
        isFastPathFeatureSupported: true,
        isStoreSelectionCarouselEnabled: true,
        isGeofenceFeatureSupported: true,
        isGeofenceIngressBannerEnabledSelector: true,
        isGeofenceSubnavIngressEnabledLaunchSelector: true,
        shouldShowGeofenceFeedbackEnabledSelector: true,
        isGeofenceBrizoEnabledSelector: true,
        isInStoreSortingEnabled: false,
      },
    },
  },
  shopping: {
    title: 'Shopping online: member',
    settings: { user: { name: 'ann', isSolvo: true }, ...shoppingOnline },
  },
  shoppingInStore: {
    title: 'Shopping online: not a member',
    settings: { user: { name: 'ann', isSolvo: false }, ...shoppingOnline },
  },
  tabs: { title: 'Shopping tabs: member', settings: { user: { name: 'ann', isSolvo: true }, ...shoppingTabs } },
  tabsInStore: {
    title: 'Shopping tabs: not a member',
    settings: { user: { name: 'ann', isSolvo: false }, ...shoppingTabs },
  },
  staff: {
    title: 'Debug menu for staff',
    settings: {
      position: capitol,
      permissions: { location: true, notifications: true },
      // The menu creates, changes and deletes lists only through the v2 API.
      flags: { isTeamMemberSelector: true, isListSdkV2Enabled: true },
    },
  },
  notes: {
    title: 'Notes, and categories in the item menu',
    settings: {
      flags: { isNoteFeatureEnabled: true, isCategoryOverrideRedesignEnabled: true },
      treatments: { TAMU_NORRA_BAZRO_NOTES_422434: 'T1' },
    },
  },
  advertisement: {
    title: 'Advertisement above the list',
    settings: { flags: { isBannerAdFeatureEnabled: true } },
  },
  tour: {
    title: 'First-use tour',
    settings: {
      flags: { isFTUXV2Enabled: true, isFtuxV2EnabledForLapsedCustomers: true },
      remoteSettings: { hasUsedBazro: 'true', hasLapsedBazro: 'true' },
    },
  },
  tips: {
    title: 'Tips',
    settings: { flags: { isTooltipEnabledSelector: true, isTooltipConfigT1Selector: true } },
  },
  completion: {
    title: 'Adding: completion from the phone',
    settings: { flags: { ...addItemView, isAutoCompleteEnabledForAddItemAffordance: true } },
  },
  completionService: {
    title: 'Adding: completion from the service',
    settings: { flags: { ...addItemView, isAutoCompleteV2EnabledForAddItemAffordance: true } },
  },
  cards: {
    title: 'Adding: cards',
    settings: {
      flags: { ...addItemView, isWidgetRecommendationEnabled: true, isJulyFourthEventWidgetEnabled: true },
    },
  },
  sharing: {
    title: "Sharing: Sam's invitation",
    settings: {
      flags: {
        isSharingListWithLinkEnabledSelector: true,
        isPermanentSharingNewCXEnabledSelector: true,
        isPermanentSharingDeepLinkEnabledSelector: true,
        isSharedListDeeplinkEnabledSelector: true,
      },
      url: 'app://list?shareid=join-sams-picnic',
    },
  },
} as const satisfies Record<string, Preset>;

export type PresetName = keyof typeof presets;
export const presetNames = Object.keys(presets) as PresetName[];

export const isPreset = (name: string): name is PresetName => Object.hasOwn(presets, name);

/** Returns the changes that switch to this preset. Keeps the settings of device and customer that it doesn't name. */
export function getPresetChanges(name: PresetName): Readonly<Record<string, unknown>> {
  const { settings }: Preset = presets[name];
  return {
    flags: null,
    treatments: null,
    remoteSettings: null,
    marketplace: null,
    locale: null,
    url: null,
    position: null,
    permissions: null,
    modules: null,
    ...settings,
  };
}

/** Whether the settings match the preset in everything that it decides. */
export const isPresetActive = (settings: HostSettings, name: PresetName): boolean =>
  Object.entries(getPresetChanges(name)).every(
    ([setting, value]) => JSON.stringify(settings[setting as keyof HostSettings] ?? null) === JSON.stringify(value),
  );
