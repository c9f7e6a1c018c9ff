/** The store in which the customer shops: the open shopping tab's own, where there are such tabs, else the app's. */
import { featureStore } from '~/core/features/current';
import type { StoreIngress } from '~/sdk/model/stores';
import { activeBrandIdSelector } from '~/selectors/tabs';
import { createSelector } from '~/state/memo';
import { getIsJ4InstoreModeEnabled } from '~/state/shopping/clmStoreConfig';
import type { IAppState } from '~/state/state';
import { getMostRecentIngress } from '~/state/stores/ingresses';
import { getIStoreFromJ4StoreSelectorData } from '~/state/stores/j4Store';
import { j4StoreSelectorDataSelector } from '~/state/stores/store';
import { inStoreRequestMetadataOf, type StoreChoice } from '~/state/stores/storeChoice';

function storeChoice(state: IAppState): StoreChoice | undefined {
  if (!featureStore().isTabFrameworkWithShoppingTabEnabledSelector(state)) return state.store;
  const brandId = activeBrandIdSelector(state);
  return brandId === undefined ? undefined : state.onlineShoppingRoot.storeSelections[brandId]?.inStoreState;
}

const none: readonly StoreIngress[] = [];
export const ingressesSelector = (state: IAppState) => storeChoice(state)?.ingresses ?? none;

export const inStoreRequestMetadataOverrideSelector = (state: IAppState) =>
  storeChoice(state)?.inStoreRequestMetadataOverride;

export const selectedStoreSelector = createSelector(
  [getIsJ4InstoreModeEnabled, j4StoreSelectorDataSelector, ingressesSelector],
  (isJ4InstoreMode, j4StoreSelectorData, ingresses) => {
    if (isJ4InstoreMode && j4StoreSelectorData) return getIStoreFromJ4StoreSelectorData(j4StoreSelectorData);
    const last = getMostRecentIngress(ingresses);
    return last?.manualOverride?.store ?? last?.store;
  },
);

export const selectedStoreIdSelector = (state: IAppState) => selectedStoreSelector(state)?.id;

/** Where the service is to look up aisles and prices. */
export const inStoreRequestMetadataSelector = createSelector(
  [inStoreRequestMetadataOverrideSelector, selectedStoreSelector],
  (override, store) => override ?? (store && inStoreRequestMetadataOf(store)),
);

export function isInStoreViewEnabledSelector(state: IAppState): boolean {
  const features = featureStore();
  const isOffered =
    features.isTreskIntegrationEnabledSelector(state) ||
    (features.isStoreSelectorEnabledSelector(state) &&
      features.isIntegratedListStoreSelectorInStoreEnabledSelector(state));
  return isOffered && features.isFastPathFeatureSupported(state) && selectedStoreSelector(state) !== undefined;
}
