import { combineReducers } from 'redux';
import { rootReducers } from '~/sdk/state/rootState';
import type { AnyReducer } from '~/sdk/state/stateStore';
import { appStateReducer } from '~/state/appState';
import { authReducer } from '~/state/auth';
import { corvaneListReducer } from '~/state/corvaneList';
import { ftuxReducer } from '~/state/ftux';
import { metricReducer } from '~/state/metric';
import { preferenceReducer } from '~/state/preference';
import { profilesReducer } from '~/state/profiles/profiles';
import { remoteConfigReducer } from '~/state/remoteConfig';
import { clmStoreConfigReducer } from '~/state/shopping/clmStoreConfig';
import { onlineShoppingRootReducer } from '~/state/shopping/onlineShoppingRoot';
import { onlineShoppingSelectionReducer } from '~/state/shopping/onlineShoppingSelection';
import type { IAppState } from '~/state/state';
import { legacyStoreReducer } from '~/state/stores/store';
import { subscriptionsReducer } from '~/state/subscriptions';
import { syncReducer } from '~/state/sync';
import { tooltipReducer } from '~/state/tooltipInfo';
import { uiStateReducer } from '~/state/uiState';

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

export const reducers: AnyReducer<IAppState> = combineReducers(slices);
