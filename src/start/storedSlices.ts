import type { Clock } from '~/platform/ports';
import type { StoredSlice } from '~/sdk/state/persistence/sliceRecords';
import { storedAuth } from '~/state/auth';
import { storedMetric } from '~/state/metric';
import { storedProfiles } from '~/state/profiles/profiles';
import { storedStoreSelections } from '~/state/shopping/storedStoreSelections';
import type { IAppState } from '~/state/state';
import { storedTooltipInfo } from '~/state/tooltipInfo';

/** What this device keeps between two starts of the app. */
export const createStoredSlices = (clock: Clock) =>
  ({
    list: 'own',
    activityQueue: 'own',
    auth: storedAuth,
    metric: storedMetric,
    preference: 'own',
    ftux: 'own',

    // Each has a place of its own, and a start without these choices would be felt.
    uiState: { keep: 'own', key: 'uiState', fields: ['lastUsedShoppingTab', 'isAddItemViewShown'] },
    tooltipInfo: storedTooltipInfo,
    store: { keep: 'own', key: 'store', fields: ['ingresses', 'savedPostalCode'] },
    onlineShoppingSelection: {
      keep: 'own',
      key: 'onlineShoppingSelection',
      fields: ['brandId', 'role', 'deliveryAddress', 'pickupStore'],
    },
    onlineShoppingRoot: storedStoreSelections,
    profiles: storedProfiles(clock),

    // Shown until the service has been asked again, or when it cannot be.
    corvaneList: 'copy',
    remoteConfig: 'copy',
    shoppingMetadata: 'copy',

    // Holds only while the app runs: kept, a "running" or an "offline" would never end.
    network: 'never',
    appState: 'never',
    subscriptions: 'never',
    sync: 'never',
    clmStoreConfig: 'never',
    // Credentials.
    csrf: 'never',
  }) satisfies Record<keyof IAppState, StoredSlice>;
