import type { Clock } from '~/platform/interfaces';
import type { StoredSlice } from '~/sdk/state/persistence/sliceRecords';
import { storedShoppingMetadata } from '~/sdk/state/shoppingMetadata';
import { storedAuth } from '~/state/auth';
import { storedWishLists } from '~/state/corvaneList';
import { storedFtux } from '~/state/ftux';
import { storedMetric } from '~/state/metric';
import { storedPreference } from '~/state/preference';
import { storedProfiles } from '~/state/profiles/profiles';
import { storedRemoteConfig } from '~/state/remoteConfig';
import { storedShoppingSelection } from '~/state/shopping/onlineShoppingSelection';
import { storedStoreSelections } from '~/state/shopping/storedStoreSelections';
import type { IAppState } from '~/state/state';
import { storedStore } from '~/state/stores/store';
import { storedTooltipInfo } from '~/state/tooltipInfo';
import { storedUiState } from '~/state/uiState';

/** How each slice is stored on this device. The rules are explained in `sliceRecords.ts`. */
export const createStoredSlices = (clock: Clock) =>
  ({
    // Both are saved in the same write, so that a kill can't separate them.
    list: 'journal',
    activityQueue: 'journal',
    auth: storedAuth,
    metric: storedMetric,
    preference: storedPreference,
    ftux: storedFtux,
    uiState: storedUiState,
    tooltipInfo: storedTooltipInfo,
    store: storedStore,
    onlineShoppingSelection: storedShoppingSelection,
    onlineShoppingRoot: storedStoreSelections,
    profiles: storedProfiles(clock),
    corvaneList: storedWishLists,
    remoteConfig: storedRemoteConfig,
    shoppingMetadata: storedShoppingMetadata,

    // Valid only while the app runs: a restored "loading" or "offline" might never end.
    network: 'never',
    appState: 'never',
    subscriptions: 'never',
    sync: 'never',
    clmStoreConfig: 'never',
    // Credentials.
    csrf: 'never',
  }) satisfies { readonly [Name in keyof IAppState]: StoredSlice<IAppState[Name]> };
