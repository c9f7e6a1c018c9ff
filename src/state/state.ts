/*
 * Joins the state of the list SDK and the application's slices into the one type that selectors
 * receive. Each slice declares its own state type, and this type only gives it a key. The imports
 * are type-only and vanish at runtime, so a slice such as `store.ts` can import `IAppState` back
 * without a runtime cycle.
 */
import type { RootState } from '~/sdk/state/rootState';
import type { ProfilesState } from '~/state/profiles/profiles';
import type { ClmStoreConfigState } from '~/state/shopping/clmStoreConfig';
import type { OnlineShoppingRootState } from '~/state/shopping/onlineShoppingRoot';
import type { OnlineShoppingSelectionState } from '~/state/shopping/onlineShoppingSelection';
import type { StoreState } from '~/state/stores/store';
import type { AppStateSlice } from './appState';
import type { AuthState } from './auth';
import type { CorvaneListState } from './corvaneList';
import type { FtuxState } from './ftux';
import type { MetricState } from './metric';
import type { PreferenceState } from './preference';
import type { RemoteConfigState } from './remoteConfig';
import type { SubscriptionsState } from './subscriptions';
import type { SyncState } from './sync';
import type { TooltipInfoState } from './tooltipInfo';
import type { UiState } from './uiState';

/** The slices of the list SDK and those of the application. */
export type IAppState = RootState & {
  readonly corvaneList: CorvaneListState;
  readonly appState: AppStateSlice;
  readonly remoteConfig: RemoteConfigState;
  readonly clmStoreConfig: ClmStoreConfigState;
  readonly metric: MetricState;
  readonly auth: AuthState;
  readonly preference: PreferenceState;
  readonly ftux: FtuxState;
  readonly subscriptions: SubscriptionsState;
  readonly sync: SyncState;
  readonly uiState: UiState;
  readonly tooltipInfo: TooltipInfoState;
  /**
   * The app's own store choice. A shopping tab's choice is not in here.
   */
  readonly store: StoreState;
  readonly onlineShoppingSelection: OnlineShoppingSelectionState;
  /**
   * Contains `storeSelections`, which `storedStoreSelections.ts` restores brand by brand.
   */
  readonly onlineShoppingRoot: OnlineShoppingRootState;
  readonly profiles: ProfilesState;
};
