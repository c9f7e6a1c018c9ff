/** The selected store: that of the open shopping tab, or the app's if there are no shopping tabs. */
import { lruMemoize } from 'reselect';
import { featureStore } from '~/core/features/current';
import type { IStore, StoreIngress } from '~/sdk/model/stores';
import { activeBrandIdSelector } from '~/selectors/tabs';
import { createSelector } from '~/state/createSelector';
import { getIsJ4InstoreModeEnabled } from '~/state/shopping/clmStoreConfig';
import type { InStoreState } from '~/state/shopping/storeSelections';
import type { IAppState } from '~/state/state';
import { getMostRecentIngress } from '~/state/stores/ingresses';
import { getIStoreFromJ4StoreSelectorData, type J4StoreSelectorData } from '~/state/stores/j4Store';
import { j4StoreSelectorDataSelector } from '~/state/stores/store';
import { inStoreRequestMetadataOf, type StoreChoice } from '~/state/stores/storeChoice';

/** The store choice of a brand's tab. `undefined` if the brand never had a tab. */
export const tabStoreChoiceSelector = (state: IAppState, brandId: string): InStoreState | undefined =>
  state.onlineShoppingRoot.storeSelections[brandId]?.inStoreState;

function storeChoice(state: IAppState): StoreChoice | undefined {
  if (!featureStore().isTabFrameworkWithShoppingTabEnabledSelector(state)) return state.store;
  const brandId = activeBrandIdSelector(state);
  return brandId === undefined ? undefined : tabStoreChoiceSelector(state, brandId);
}

const none: readonly StoreIngress[] = [];
export const ingressesSelector = (state: IAppState) => storeChoice(state)?.ingresses ?? none;

export const inStoreRequestMetadataOverrideSelector = (state: IAppState) =>
  storeChoice(state)?.inStoreRequestMetadataOverride;

const toLocalMarketStore = lruMemoize(getIStoreFromJ4StoreSelectorData);

function chosenStore(
  state: IAppState,
  ingresses: readonly StoreIngress[] | undefined,
  j4StoreSelectorData: J4StoreSelectorData | undefined,
): IStore | undefined {
  if (getIsJ4InstoreModeEnabled(state) && j4StoreSelectorData) return toLocalMarketStore(j4StoreSelectorData);
  const last = getMostRecentIngress(ingresses);
  return last?.manualOverride?.store ?? last?.store;
}

export const selectedStoreSelector = (state: IAppState) =>
  chosenStore(state, ingressesSelector(state), j4StoreSelectorDataSelector(state));

export function tabSelectedStoreSelector(state: IAppState, brandId: string): IStore | undefined {
  const choice = tabStoreChoiceSelector(state, brandId);
  return chosenStore(state, choice?.ingresses, choice?.j4StoreSelectorData);
}

export const selectedStoreIdSelector = (state: IAppState) => selectedStoreSelector(state)?.id;

/** The store for which the service looks up aisles and prices. */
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
