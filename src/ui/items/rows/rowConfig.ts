import { featureStore } from '~/core/features/current';
import { isDeepEqual } from '~/sdk/state/structuralSharing';
import { shouldShowInStore } from '~/selectors/shopping/itemOffers';
import { selectedStoreSelector } from '~/selectors/stores/selectedStore';
import { createSelector } from '~/state/createSelector';
import { getIsJ4InstoreModeEnabled } from '~/state/shopping/clmStoreConfig';
import type { IAppState } from '~/state/state';

/** All that a row's look depends on beside its item. */
export type RowConfig = ReturnType<typeof rowConfig>;

const rowConfig = (state: IAppState) => ({
  isListItemCardDesignEnabled: featureStore().isListItemCardDesignEnabled(state),
  isSwipeToDeleteEnabled: featureStore().isSwipeToDeleteEnabled(state),
  /** A tap on an open item opens its menu. */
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

/** Each state is looked at once, however many rows ask; while the answer stays the same, no row draws. */
export const rowConfigSelector = createSelector([(state: IAppState) => state], rowConfig, {
  memoizeOptions: { resultEqualityCheck: isDeepEqual },
});
