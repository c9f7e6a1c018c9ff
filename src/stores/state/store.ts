import type { CustomerLocation, IStore, StoreIngress } from '~/sdk/model/stores';

/** What list fetches tell the service of the store in which the customer shops. */
export type InStoreRequestMetadata = {
  readonly storeId: string;
  readonly storeIdType: string;
  readonly postalCode?: string | null;
  readonly geolocation?: IStore['geolocation'];
};

/** The store chosen for the in-store view, and how it came to be chosen. */
export type StoreState = {
  readonly ingresses: readonly StoreIngress[];
  readonly savedPostalCode?: string;
  readonly storeList?: readonly IStore[];
  readonly waitingForStoreList: boolean;
  readonly fetchStoresError?: unknown;
  readonly fetchStoresErrorAllowRetry: boolean;
  readonly setStoreError?: unknown;
  readonly storeIdsWaitingForSelection: readonly string[];
  readonly storeIdsWaitingForSubscription: readonly string[];
  readonly customerLocation?: CustomerLocation;
  readonly inStoreRequestMetadataOverride?: InStoreRequestMetadata;
  readonly j4StoreSelectorData?: unknown;
  readonly waitingForJ4StoreSelector: boolean;
  readonly isGeofenceFeatureEnabled?: boolean;
};
