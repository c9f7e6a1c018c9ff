import { featureStore } from '~/core/features/current';
import { saysSame } from '~/sdk/state/sameness';
import { shouldShowInStore } from '~/selectors/shopping/itemOffers';
import { selectedStoreSelector } from '~/selectors/stores/selectedStore';
import { createSelector } from '~/state/memo';
import { getIsJ4InstoreModeEnabled } from '~/state/shopping/clmStoreConfig';
import type { IAppState } from '~/state/state';

/** All that a row's look depends on beside its item. */
export type RowLook = ReturnType<typeof rowLook>;

const rowLook = (state: IAppState) => ({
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
export const rowLookSelector = createSelector([(state: IAppState) => state], rowLook, {
  memoizeOptions: { resultEqualityCheck: saysSame },
});
