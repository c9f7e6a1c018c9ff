/** Who should see the first-use tour. */
import { featureStore } from '~/core/features/current';
import { getLocalizationManager } from '~/resources/current';
import { getDaysFromLastActiveDate } from '~/state/days';
import type { IAppState } from '~/state/state';
import { isCurrentListEmptySelector } from './currentList';

const TRAILING_DAYS_LIMIT = 30;
const tourLocales: readonly string[] = ['en_US', 'de_DE', 'en_DE', 'en_GB', 'ja_JP', 'en_JP', 'en_IN', 'hi_IN'];

const isFTUXLocaleSelector = () => tourLocales.includes(getLocalizationManager().getCurrentLocale());

/** The lists have not been looked at for a month, or never. */
const isNotFinishedFtuxInTrailingDaysSelector = ({ list: { lastRefresh } }: IAppState): boolean =>
  lastRefresh === 0 || getDaysFromLastActiveDate(lastRefresh) >= TRAILING_DAYS_LIMIT;

export const shouldShowBottomSheetTargetedFtuxSelector = (state: IAppState): boolean =>
  isCurrentListEmptySelector(state) &&
  !state.ftux.isFinishedFtux &&
  featureStore().isBottomSheetTargetedFtuxEnabledSelector(state) &&
  isFTUXLocaleSelector() &&
  !featureStore().isFTUXV2Enabled(state);

export const shouldGetVantroSegmentsForReaccelerationSelector = (state: IAppState): boolean =>
  isNotFinishedFtuxInTrailingDaysSelector(state) &&
  featureStore().isReaccelerationEnabledSelector(state) &&
  isFTUXLocaleSelector();

export const shouldShowFtuxV2ToLapsedCustomers = (state: IAppState): boolean =>
  featureStore().isFtuxV2EnabledForLapsedCustomers(state);
