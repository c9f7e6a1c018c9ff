import { featureStore } from '~/core/features/current';
import { inStoreRequestMetadataSelector } from '~/selectors/stores/selectedStore';
import type { IAppState } from '~/state/state';
import type { InStoreRequestMetadata } from '~/state/stores/storeChoice';

/**
 * The store of which the service should tell what it knows; `undefined` outside the in-store view. Without a wanted store
 * it is the one in which the customer shops.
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
