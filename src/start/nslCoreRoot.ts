/**
 * Everything that host apps import. Call `ApplicationContext.setup` first, then render `NSLCoreRoot.MainPage`.
 *
 * The chain's shell imports `core.tsx` instead. Otherwise its phone bundles would also contain what only other hosts use.
 */

export { DataStore, LogLevel } from '~/actions/listService/listService';
export { logClickStreamForPageHit } from '~/actions/metrics/clickStreamLogger';
export { PermissionHelperTypes } from '~/core/context/permissionHelper';
export { AbstractFeatureStore } from '~/core/features/featureStore';
export { compareLists } from '~/lists/compareLists';
export { getImageUris } from '~/resources/constants';
export type { Image, ImageKey } from '~/resources/imageTypes';
export type { SupportedLocale } from '~/resources/locales';
export type { FontManager } from '~/resources/managers';
export type { Keywords } from '~/resources/messages';
export { Pages } from '~/resources/pages';
export { CorvaneUITheme, type Theme } from '~/resources/themes';
export type { IKOVARecorder } from '~/sdk/config/kovaRecorder';
export { ITEM_ACTION_FAILURE, ITEM_ACTION_STATUS, ITEM_ACTION_SUCCESS } from '~/sdk/metrics/metricsConstants';
export { AvailabilityStatus, UpdateSources, UpsertStatus } from '~/sdk/model/enumerations';
export { DESCRIPTION_MAP, Fields, requiredFieldsGlobal, SCHEMA_MAP } from '~/sdk/model/eventSchema';
export { EVENT } from '~/sdk/model/events';
export type { NativeModuleRegistryType } from '~/sdk/model/hostModules';
export { isDealInfoMetadata } from '~/sdk/model/metadata';
export { IngressType, Source, StoreIdType } from '~/sdk/model/stores';
export { currentListItemSelector, listIdExistsLocallySelector } from '~/selectors/currentList';
export {
  isJ4EligibleSelector,
  isTolloOwnerSelector,
  shouldNotShowFtuxForControlGroupSelector,
  shouldShowBottomSheetTargetedFtuxForReaccelerationSelector,
} from '~/selectors/ftux';
export { orgFeatureProfilesOptionsSelector } from '~/selectors/items';
export { groceryListCategoryOverridesSelector, groceryOtherCategoryIdSelector } from '~/selectors/listMetadata';
export { shouldShowCategoryTooltipSelector } from '~/selectors/preferences';
export { isEligibleToSeeOnlineShoppingSelection } from '~/selectors/shopping/itemOffers';
export { getCurrentTime } from '~/state/days';
export { ftuxEndTimeSelector, ftuxShownTimeSelector } from '~/state/ftux';
export { orgFilteringByProfilesSelector } from '~/state/preference';
export { allProfileIdSelector, ingressNameSelector } from '~/state/profiles/profiles';
export { decreaseAccuracy } from '~/state/stores/position';
export { customerLocationSelector } from '~/state/stores/store';
export { uiStateSelector } from '~/state/uiState';
export { ApplicationContext, NSLCoreRoot, NSLCoreRoot as default } from './core';
export { CoreActions } from './coreActions';
