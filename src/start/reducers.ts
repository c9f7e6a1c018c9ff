import { combineReducers } from 'redux';
import { profilesReducer } from '~/profiles/state/profiles';
import { rootReducers } from '~/sdk/state/rootState';
import type { AnyReducer } from '~/sdk/state/stateStore';
import { clmStoreConfigReducer } from '~/shopping/state/clmStoreConfig';
import { onlineShoppingRootReducer } from '~/shopping/state/onlineShoppingRoot';
import { onlineShoppingSelectionReducer } from '~/shopping/state/onlineShoppingSelection';
import { appStateReducer } from '~/state/appState';
import { authReducer } from '~/state/auth';
import { corvaneListReducer } from '~/state/corvaneList';
import { ftuxReducer } from '~/state/ftux';
import { metricReducer } from '~/state/metric';
import { preferenceReducer } from '~/state/preference';
import { remoteConfigReducer } from '~/state/remoteConfig';
import type { IAppState } from '~/state/state';
import { subscriptionsReducer } from '~/state/subscriptions';
import { syncReducer } from '~/state/sync';
import { tooltipReducer } from '~/state/tooltipInfo';
import { uiStateReducer } from '~/state/uiState';
import { legacyStoreReducer } from '~/stores/state/store';

const slices = {
  ...rootReducers,
  corvaneList: corvaneListReducer,
  appState: appStateReducer,
  remoteConfig: remoteConfigReducer,
  clmStoreConfig: clmStoreConfigReducer,
  metric: metricReducer,
  auth: authReducer,
  preference: preferenceReducer,
  ftux: ftuxReducer,
  subscriptions: subscriptionsReducer,
  sync: syncReducer,
  uiState: uiStateReducer,
  tooltipInfo: tooltipReducer,
  store: legacyStoreReducer,
  onlineShoppingSelection: onlineShoppingSelectionReducer,
  onlineShoppingRoot: onlineShoppingRootReducer,
  profiles: profilesReducer,
} satisfies Record<keyof IAppState, unknown>;

/** The reducer of the whole state. */
export const reducers: AnyReducer<IAppState> = combineReducers(slices);
