import { currentHost } from '~/core/context/currentHost';
import type { UserInfo } from '~/sdk/model/hostModules';
import type { IAppState } from '~/state/state';
import { offByDefault, onByDefault } from './featureNames';
import * as gates from './versionGates';

export type FeatureSelector = (state: IAppState) => boolean;

/** The features that a state switches on or off. Slots and tests refer to them by name. */
export type FeatureSelectorName = {
  [Name in keyof AbstractFeatureStore]: AbstractFeatureStore[Name] extends FeatureSelector ? Name : never;
}[keyof AbstractFeatureStore];

const on = () => true;
const off = () => false;
const isInUS = () => currentHost().localization.isUSMarketplace();

/** Has each name in `featureNames.ts` as a selector that returns a constant. */
const ConstantFeatures = class {
  constructor() {
    for (const name of offByDefault) Object.assign(this, { [name]: off });
    for (const name of onByDefault) Object.assign(this, { [name]: on });
  }
} as new () => Record<(typeof offByDefault | typeof onByDefault)[number], FeatureSelector>;

/**
 * The feature flags, with their defaults. A host extends this class, or replaces members of an instance. Members that
 * depend on others therefore call them through `this`.
 */
export class AbstractFeatureStore extends ConstantFeatures {
  userInfo: UserInfo | undefined;

  constructor(
    readonly isBeta = false,
    readonly stageName = '',
  ) {
    super();
  }

  // Selectors are properties: `useSelector` calls them without the store. Names with "Tresk" are about shopping in a
  // store. Those with "IntegratedList" also cover delivery and pickup.

  isUVZRemoteUpdateReminderEnabledSelector: FeatureSelector = (state) =>
    currentHost().localization.isEnUSLocale() && this.isUVZRemoteUpdateReminderTrivexEnabledSelector(state);
  // Call the gate, not the method of the same name: a host that replaces the method must not bypass the version check.
  isTreskIntegrationEnabledSelector: FeatureSelector = (state) =>
    this.isTreskEnabled(state) && gates.isFastPathFeatureSupported() && this.isSelectStoreEnabled(state);
  isTreskGeolocationAutoIngressEnabledSelector: FeatureSelector = (state) =>
    this.isTreskEnabled(state) && this.isSelectStoreEnabled(state);
  isInStoreEnabled: FeatureSelector = (state) =>
    this.isTreskIntegrationEnabledSelector(state) || this.isIntegratedListStoreSelectorInStoreEnabledSelector(state);
  isSolvoUserSelector: FeatureSelector = () => this.userInfo?.isSolvo === true;
  isIntegratedListStoreSelectorInStoreEnabledSelector: FeatureSelector = (state) =>
    this.isIntegratedListStoreSelectorInStoreEnabled(state);
  isIntegratedListStoreSelectorDeliveryEnabledSelector: FeatureSelector = (state) =>
    this.isIntegratedListStoreSelectorDeliveryEnabled(state);
  isIntegratedListStoreSelectorPickupEnabledSelector: FeatureSelector = (state) =>
    this.isIntegratedListStoreSelectorPickupEnabled(state);
  isInStoreBrandGVMEnabledSelector: FeatureSelector = (state) => this.isInStoreBrandGVMEnabled(state);
  isInStoreBrandBrizoEnabledSelector: FeatureSelector = (state) => this.isInStoreBrandBrizoEnabled(state);
  isProfilePickerRetiredSelector: FeatureSelector = (state) =>
    currentHost().localization.isEnUSLocale() && this.isVIROForProfilePickerSupported(state);
  isAdhocToUpdateListMetadataEnabledSelector: FeatureSelector = (state) =>
    this.isAdhocToUpdateListMetadataEnabled(state);
  shouldShowGeofenceIngressBannerForMarketingSelector: FeatureSelector = gates.isGeofenceIngressURLPresent;

  /** The experiments whose treatments are loaded at start-up. The host chooses the keys; the values are their names. */
  getTrivexList(): Readonly<Record<string, string>> {
    return {};
  }
  setUserInfo(userInfo: UserInfo | undefined): void {
    this.userInfo = userInfo;
  }

  isShopForSectionEnabled(_state: IAppState): boolean {
    return true;
  }
  isShopOnCorvaneEnabled(_state: IAppState): boolean {
    return false;
  }
  isListAndRegistryEnabled(_state: IAppState): boolean {
    return false;
  }
  isSwipeToDeleteEnabled(_state: IAppState): boolean {
    return false;
  }
  isTreskEnabled(_state: IAppState): boolean {
    return false;
  }
  isIntegratedListStoreSelectorInStoreEnabled(_state: IAppState): boolean {
    return false;
  }
  isIntegratedListStoreSelectorDeliveryEnabled(_state: IAppState): boolean {
    return false;
  }
  isIntegratedListStoreSelectorPickupEnabled(_state: IAppState): boolean {
    return false;
  }
  isMoveToAnotherListEnabled(_state: IAppState): boolean {
    return false;
  }
  isShareListWithLinkEnabled(_state: IAppState): boolean {
    return false;
  }
  isStoreSelectionCarouselEnabled(_state: IAppState): boolean {
    return false;
  }

  isGeofenceEnabled(_state: IAppState): boolean {
    return isInUS();
  }
  isSelectStoreEnabled(_state: IAppState): boolean {
    return isInUS();
  }
  isShareEnabled(_state: IAppState): boolean {
    return isInUS();
  }
  isPublishToAmplitudeEnabled(_state: IAppState): boolean {
    return isInUS();
  }
  isKeywordRecommendationsEnabled(state: IAppState): boolean {
    return isInUS() || this.isRecommendedKeywordsTrivexEnabled(state);
  }
  isCategorizationEnabled(_state: IAppState): boolean {
    const { localization, build } = currentHost();
    return isInUS() || (localization.isUKMarketplace() && build.isMobileBetaBuild());
  }

  isGeofenceFeatureSupported(state: IAppState): boolean {
    return gates.isGeofenceFeatureSupported(this.shouldShowGeofenceForAndroid10EnabledSelector(state));
  }
  isFastPathFeatureSupported(_state?: IAppState): boolean {
    return gates.isFastPathFeatureSupported();
  }
  isVIROForProfilePickerSupported(_state?: IAppState): boolean {
    return gates.isVIROForProfilePickerSupported();
  }
}
