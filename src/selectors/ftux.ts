/** Decides which customers see the first-use tour. */
import { featureStore } from '~/core/features/current';
import { getLocalizationManager } from '~/resources/current';
import { getDaysFromLastActiveDate } from '~/state/days';
import { isFinishedFtuxSelector } from '~/state/ftux';
import { REMOTE_SETTINGS_HEADERS, remoteSettingsSelector } from '~/state/remoteConfig';
import type { IAppState } from '~/state/state';
import { isCurrentListEmptySelector } from './currentList';

export const TRAILING_DAYS_LIMIT = 30;
const tourLocales: readonly string[] = ['en_US', 'de_DE', 'en_DE', 'en_GB', 'ja_JP', 'en_JP', 'en_IN', 'hi_IN'];

const isFTUXLocaleSelector = () => tourLocales.includes(getLocalizationManager().getCurrentLocale());

/** Whether the lists were last refreshed at least 30 days ago, or never. */
const isNotFinishedFtuxInTrailingDaysSelector = ({ list: { lastRefresh } }: IAppState): boolean =>
  lastRefresh === 0 || getDaysFromLastActiveDate(lastRefresh) >= TRAILING_DAYS_LIMIT;

/** Whether the list is empty and the customer has not finished the tour. */
const isNewCustomerSelector = (state: IAppState): boolean =>
  isCurrentListEmptySelector(state) && !isFinishedFtuxSelector(state);

export const isFtuxV2EnabledSelector = (state: IAppState): boolean => featureStore().isFTUXV2Enabled(state);

export const shouldShowFtuxV2PageSelector = (state: IAppState): boolean =>
  isFtuxV2EnabledSelector(state) && isNewCustomerSelector(state);

export const shouldShowFullScreenUntargetedFtuxSelector = (state: IAppState): boolean =>
  isNewCustomerSelector(state) &&
  featureStore().isFullScreenUntargetedFtuxEnabledSelector(state) &&
  !isFtuxV2EnabledSelector(state);

export const shouldShowBottomSheetTargetedFtuxSelector = (state: IAppState): boolean =>
  isNewCustomerSelector(state) &&
  featureStore().isBottomSheetTargetedFtuxEnabledSelector(state) &&
  isFTUXLocaleSelector() &&
  !isFtuxV2EnabledSelector(state);

export const shouldShowFTUXSelector = (state: IAppState): boolean =>
  shouldShowFtuxV2PageSelector(state) ||
  shouldShowFullScreenUntargetedFtuxSelector(state) ||
  shouldShowBottomSheetTargetedFtuxSelector(state);

/** Whether to load the settings that decide if a customer who returns after a long time sees the tour. */
export const shouldGetVantroSegmentsForReaccelerationSelector = (state: IAppState): boolean =>
  isNotFinishedFtuxInTrailingDaysSelector(state) &&
  featureStore().isReaccelerationEnabledSelector(state) &&
  isFTUXLocaleSelector();

export const shouldShowFtuxV2ToLapsedCustomers = (state: IAppState): boolean =>
  featureStore().isFtuxV2EnabledForLapsedCustomers(state);

/** Whether the host has turned on the tour for new customers, or for those who return after a long time. */
export const isTourOnSelector = (state: IAppState): boolean =>
  isFtuxV2EnabledSelector(state) || shouldShowFtuxV2ToLapsedCustomers(state);

const { IS_TOLLO_OWNER, IS_J4_ELIGIBLE, HAS_USED_BAZRO, HAS_LAPSED_BAZRO } = REMOTE_SETTINGS_HEADERS;
const isSettingTrue = (name: string) => (state: IAppState) => remoteSettingsSelector(state)[name] === 'true';

export const hasUsedBazroSelector = isSettingTrue(HAS_USED_BAZRO);
/** `null` until the setting has loaded. */
export const hasLapsedBazroSelector = (state: IAppState): boolean | null =>
  remoteSettingsSelector(state)[HAS_LAPSED_BAZRO] === undefined ? null : isSettingTrue(HAS_LAPSED_BAZRO)(state);

export const isTolloOwnerSelector = isSettingTrue(IS_TOLLO_OWNER);
export const isJ4EligibleSelector = isSettingTrue(IS_J4_ELIGIBLE);

export const shouldNotShowFtuxForControlGroupSelector = (state: IAppState): boolean =>
  isNewCustomerSelector(state) && featureStore().isFtuxDisabledSelector(state);

export const shouldShowBottomSheetTargetedFtuxForReaccelerationSelector = (state: IAppState): boolean =>
  shouldGetVantroSegmentsForReaccelerationSelector(state) &&
  (!hasUsedBazroSelector(state) || hasLapsedBazroSelector(state) === true) &&
  !isFtuxV2EnabledSelector(state);
