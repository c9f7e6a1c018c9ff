import { featureStore } from '~/core/features/current';
import { inStoreRequestMetadataSelector } from '~/selectors/stores/selectedStore';
import type { IAppState } from '~/state/state';
import type { InStoreRequestMetadata } from '~/state/stores/storeChoice';

/**
 * Returns the store whose aisles and prices the service should include: `requested`, or the selected store. `undefined`
 * if the in-store view is off.
 */
export function storeInformation(
  state: IAppState,
  requested?: InStoreRequestMetadata,
): InStoreRequestMetadata | undefined {
  const features = featureStore();
  if (!features.isInStoreEnabled(state) || !features.isFastPathFeatureSupported()) return undefined;
  const store = requested ?? inStoreRequestMetadataSelector(state);
  return store?.storeId && store.storeIdType ? store : undefined;
}
