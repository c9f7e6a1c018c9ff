/**
 * The feature flags. Call the current store at the point of use. The host replaces selectors and methods **on the store
 * object**, so selectors that depend on others must call them through the store.
 */
import type { LocalizationHelper } from '~/core/context/localizationHelper';
import type { UserInfo } from '~/sdk/model/hostModules';
import type { IAppState } from '~/state/state';
import { offByDefault, onByDefault } from './featureNames';
import { isGeofenceIngressURLPresent, type VersionGates } from './versionGates';

/** Must work detached from the store: `useSelector` calls it as a plain function. */
export type FeatureSelector = (state: IAppState) => boolean;

/** Names with "Tresk" are about shopping in a store. Those with "IntegratedList" also cover delivery and pickup. */
type DerivedSelectorName =
  | 'isUVZRemoteUpdateReminderEnabledSelector'
  | 'isTreskIntegrationEnabledSelector'
  | 'isTreskGeolocationAutoIngressEnabledSelector'
  | 'isInStoreEnabled'
  | 'isSolvoUserSelector'
  | 'isIntegratedListStoreSelectorInStoreEnabledSelector'
  | 'isIntegratedListStoreSelectorDeliveryEnabledSelector'
  | 'isIntegratedListStoreSelectorPickupEnabledSelector'
  | 'isInStoreBrandGVMEnabledSelector'
  | 'isInStoreBrandBrizoEnabledSelector'
  | 'isProfilePickerRetiredSelector'
  | 'isAdhocToUpdateListMetadataEnabledSelector'
  | 'shouldShowGeofenceIngressBannerForMarketingSelector';

export type FeatureSelectorName = (typeof offByDefault | typeof onByDefault)[number] | DerivedSelectorName;

type FeatureMethods = Record<
  | 'isShopForSectionEnabled'
  | 'isShopOnCorvaneEnabled'
  | 'isListAndRegistryEnabled'
  | 'isSwipeToDeleteEnabled'
  | 'isTreskEnabled'
  | 'isIntegratedListStoreSelectorInStoreEnabled'
  | 'isIntegratedListStoreSelectorDeliveryEnabled'
  | 'isIntegratedListStoreSelectorPickupEnabled'
  | 'isMoveToAnotherListEnabled'
  | 'isShareListWithLinkEnabled'
  | 'isGeofenceEnabled'
  | 'isSelectStoreEnabled'
  | 'isShareEnabled'
  | 'isPublishToAmplitudeEnabled'
  | 'isKeywordRecommendationsEnabled'
  | 'isCategorizationEnabled'
  | 'isGeofenceFeatureSupported'
  | 'isStoreSelectionCarouselEnabled',
  FeatureSelector
> & {
  /** The experiments whose treatments are loaded at start-up. The host chooses the keys; the values are their names. */
  getTrivexList(): Readonly<Record<string, string>>;
  setUserInfo(userInfo: UserInfo | undefined): void;
  isFastPathFeatureSupported(state?: IAppState): boolean;
  isVIROForProfilePickerSupported(state?: IAppState): boolean;
};

export type AbstractFeatureStore = Record<FeatureSelectorName, FeatureSelector> &
  FeatureMethods & { readonly isBeta: boolean; readonly stageName: string; userInfo?: UserInfo | undefined };

export type FeatureStoreDependencies = {
  readonly localization: Pick<LocalizationHelper, 'isEnUSLocale' | 'isUSMarketplace' | 'isUKMarketplace'>;
  readonly gates: VersionGates;
  isMobileBetaBuild(): boolean;
};

export function createFeatureStore(
  dependencies: FeatureStoreDependencies,
  isBeta = false,
  stageName = '',
): AbstractFeatureStore {
  const getStore = (): AbstractFeatureStore => store;
  const store: AbstractFeatureStore = {
    isBeta,
    stageName,
    ...createConstantSelectors(offByDefault, false),
    ...createConstantSelectors(onByDefault, true),
    ...deriveSelectors(getStore, dependencies),
    ...createMethods(getStore, dependencies),
  };
  return store;
}

function createConstantSelectors<Name extends string>(
  names: readonly Name[],
  isEnabled: boolean,
): Record<Name, FeatureSelector> {
  const selectors = {} as Record<Name, FeatureSelector>;
  for (const name of names) selectors[name] = () => isEnabled;
  return selectors;
}

const deriveSelectors = (
  store: () => AbstractFeatureStore,
  { localization, gates }: FeatureStoreDependencies,
): Record<DerivedSelectorName, FeatureSelector> => ({
  isUVZRemoteUpdateReminderEnabledSelector: (state) =>
    localization.isEnUSLocale() && store().isUVZRemoteUpdateReminderTrivexEnabledSelector(state),
  // Call the gate, not the store's method of the same name: replacing that must not bypass the version check.
  isTreskIntegrationEnabledSelector: (state) =>
    store().isTreskEnabled(state) && gates.isFastPathFeatureSupported() && store().isSelectStoreEnabled(state),
  isTreskGeolocationAutoIngressEnabledSelector: (state) =>
    store().isTreskEnabled(state) && store().isSelectStoreEnabled(state),
  isInStoreEnabled: (state) =>
    store().isTreskIntegrationEnabledSelector(state) ||
    store().isIntegratedListStoreSelectorInStoreEnabledSelector(state),
  isSolvoUserSelector: () => store().userInfo?.isSolvo === true,
  isIntegratedListStoreSelectorInStoreEnabledSelector: (state) =>
    store().isIntegratedListStoreSelectorInStoreEnabled(state),
  isIntegratedListStoreSelectorDeliveryEnabledSelector: (state) =>
    store().isIntegratedListStoreSelectorDeliveryEnabled(state),
  isIntegratedListStoreSelectorPickupEnabledSelector: (state) =>
    store().isIntegratedListStoreSelectorPickupEnabled(state),
  isInStoreBrandGVMEnabledSelector: (state) => store().isInStoreBrandGVMEnabled(state),
  isInStoreBrandBrizoEnabledSelector: (state) => store().isInStoreBrandBrizoEnabled(state),
  isProfilePickerRetiredSelector: (state) =>
    localization.isEnUSLocale() && store().isVIROForProfilePickerSupported(state),
  isAdhocToUpdateListMetadataEnabledSelector: (state) => store().isAdhocToUpdateListMetadataEnabled(state),
  shouldShowGeofenceIngressBannerForMarketingSelector: isGeofenceIngressURLPresent,
});

function createMethods(
  store: () => AbstractFeatureStore,
  { localization, gates, isMobileBetaBuild }: FeatureStoreDependencies,
): FeatureMethods {
  const never = () => false;
  const isInUS = () => localization.isUSMarketplace();
  return {
    getTrivexList: () => ({}),
    setUserInfo: (userInfo) => {
      store().userInfo = userInfo;
    },
    isShopForSectionEnabled: () => true,
    isShopOnCorvaneEnabled: never,
    isListAndRegistryEnabled: never,
    isSwipeToDeleteEnabled: never,
    isTreskEnabled: never,
    isIntegratedListStoreSelectorInStoreEnabled: never,
    isIntegratedListStoreSelectorDeliveryEnabled: never,
    isIntegratedListStoreSelectorPickupEnabled: never,
    isMoveToAnotherListEnabled: never,
    isShareListWithLinkEnabled: never,
    isGeofenceEnabled: isInUS,
    isSelectStoreEnabled: isInUS,
    isShareEnabled: isInUS,
    isPublishToAmplitudeEnabled: isInUS,
    isKeywordRecommendationsEnabled: (state) => isInUS() || store().isRecommendedKeywordsTrivexEnabled(state),
    isCategorizationEnabled: () => isInUS() || (localization.isUKMarketplace() && isMobileBetaBuild()),
    isGeofenceFeatureSupported: (state) =>
      gates.isGeofenceFeatureSupported(store().shouldShowGeofenceForAndroid10EnabledSelector(state)),
    isStoreSelectionCarouselEnabled: never,
    isFastPathFeatureSupported: () => gates.isFastPathFeatureSupported(),
    isVIROForProfilePickerSupported: () => gates.isVIROForProfilePickerSupported(),
  };
}
