/** The customer's choices for showing the list, where the current locale and features allow them. */
import { featureStore } from '~/core/features/current';
import { getLocalizationManager } from '~/resources/current';
import { sessionIdSelector } from '~/state/appState';
import {
  isFinishedCategoryTooltipSelector,
  orgPreferencesSelector,
  shownCategoryTooltipSessionIdSelector,
  sortPreferenceOf,
} from '~/state/preference';
import { selectedProfileIdSelector } from '~/state/profiles/profiles';
import type { IAppState } from '~/state/state';

/** The service has categories only in the default locale's language. */
export function isCategoryViewEnabledSelector(state: IAppState): boolean {
  const { locale, defaultLocale } = getLocalizationManager().getLocaleInfo();
  return locale === defaultLocale && featureStore().isCategorizationEnabled(state);
}

export const isGroupByCategorySelector = (state: IAppState): boolean =>
  state.preference.isGroupByCategories && isCategoryViewEnabledSelector(state);

/** Whether to show the tip about categories: in one session only, until the customer has closed it. */
export function shouldShowCategoryTooltipSelector(state: IAppState): boolean {
  const shownSessionId = shownCategoryTooltipSessionIdSelector(state);
  return (
    !isFinishedCategoryTooltipSelector(state) &&
    (!shownSessionId || shownSessionId === sessionIdSelector(state)) &&
    featureStore().isCategoryTooltipEnabledSelector(state) &&
    isCategoryViewEnabledSelector(state)
  );
}

export const currentSortPreferenceSelector = (state: IAppState) =>
  sortPreferenceOf(orgPreferencesSelector(state), selectedProfileIdSelector(state));
