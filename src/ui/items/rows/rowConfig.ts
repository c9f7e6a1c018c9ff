import { featureStore } from '~/core/features/current';
import { isDeepEqual } from '~/sdk/state/structuralSharing';
import { shouldShowInStore } from '~/selectors/shopping/itemOffers';
import { selectedStoreSelector } from '~/selectors/stores/selectedStore';
import { createSelector } from '~/state/createSelector';
import { getIsJ4InstoreModeEnabled } from '~/state/shopping/clmStoreConfig';
import type { IAppState } from '~/state/state';

/** What a row depends on besides its item. */
export type RowConfig = ReturnType<typeof rowConfig>;

const rowConfig = (state: IAppState) => ({
  isListItemCardDesignEnabled: featureStore().isListItemCardDesignEnabled(state),
  isSwipeToDeleteEnabled: featureStore().isSwipeToDeleteEnabled(state),
  /** Whether a tap on an open item opens its menu. */
  isKeywordExpansionEnabled: featureStore().isKeywordExpansionSelector(state),
  isQuantityEnabled: featureStore().isQuantityFeatureEnabled(state),
  isTooltipEnabled: featureStore().isTooltipEnabledSelector(state),
  isCsinListItemEnabled: featureStore().isCsinListItemEnabled(state),
  isUVZP2NewCXEnabled: featureStore().isUVZP2NewCXEnabledSelector(state),
  isUVZRemoteUpdateReminderEnabled: featureStore().isUVZRemoteUpdateReminderEnabledSelector(state),
  isProfilePickerRetired: featureStore().isProfilePickerRetiredSelector(state),
  isJ4InstoreModeEnabled: getIsJ4InstoreModeEnabled(state),
  displayInStoreView: shouldShowInStore(state),
  brandId: selectedStoreSelector(state)?.brandId,
});

/** Computed once per state for all rows. Returns the same object while its values are equal: no row re-renders. */
export const rowConfigSelector = createSelector([(state: IAppState) => state], rowConfig, {
  memoizeOptions: { resultEqualityCheck: isDeepEqual },
});
