/** Starts and stops what runs only while the host shows the page: poller, network listener and app state listener. */

import {
  calculateTimeInNetworkState,
  onInitNetworkListener,
  onTerminateNetworkListener,
} from '~/actions/connectivity/network';
import { onResumePollingEvents, onStartPollingEvents, onStopPollingEvents } from '~/actions/fetch/poller';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { sendDump, sendDumpLater } from '~/actions/metrics/sendDump';
import { orgFeatureResetFilterAction } from '~/actions/organize/sorting';
import { fetchJ4StoreSelectorData } from '~/actions/stores/j4StoreActions';
import type { AppThunk } from '~/actions/thunk';
import { onParseTooltipConfig } from '~/actions/tips/tooltips';
import { featureStore } from '~/core/features/current';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { currentListIdSelector } from '~/sdk/state/list';
import { resetUpdateSources } from '~/sdk/state/listActions';
import { ActionType } from '~/state/actionTypes';
import { EVENT } from '~/state/metrics/events';
import { type PreferenceAction, shouldOrgPreferencesMigrateSelector } from '~/state/preference';
import { getIsJ4InstoreModeEnabled } from '~/state/shopping/clmStoreConfig';
import { unSetJ4StoreSelectorData } from '~/state/stores/store';
import { onAppExit, onAppLoad } from './appLifecycle';
import { logMetricBundleVersion } from './bundleVersion';

/** Safe to call again: keeps one poller and one listener of each kind. */
export const setupApp =
  (url?: string): AppThunk =>
  (dispatch, getState) => {
    dispatch(onInitNetworkListener());
    dispatch(onStartPollingEvents());
    dispatch(sendDumpLater('Load App'));
    dispatch(onAppLoad(url));
    if (featureStore().isTooltipEnabledSelector(getState())) dispatch(onParseTooltipConfig());
    if (getIsJ4InstoreModeEnabled(getState())) void dispatch(fetchJ4StoreSelectorData());
    if (shouldOrgPreferencesMigrateSelector(getState())) {
      dispatch({ type: ActionType.ORGANIZATION_FEATURE_PREFERENCES_MIGRATE } satisfies PreferenceAction);
    }
    dispatch(orgFeatureResetFilterAction());
  };

export const onPageBackToFocus =
  (url?: string): AppThunk =>
  (dispatch) => {
    dispatch(setupApp(url));
    // Fetch a missing list now: the network may have come back while the host showed another page.
    dispatch(onResumePollingEvents());
    dispatch(recordVisit(EVENT.PAGE_BACK_TO_FOCUS));
  };

export const onPageExit = (): AppThunk => (dispatch) => {
  dispatch(recordVisit(EVENT.EXIT_PAGE));
  dispatch(sendDump('Exit App'));
  dispatch(closePage());
};

/** Stops everything that `setupApp` started, if anything. */
export const closePage = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  if (!state.subscriptions.appStateEventListener) return;
  if (featureStore().isUVZRemoteUpdateReminderEnabledSelector(state)) {
    dispatch(resetUpdateSources(currentListIdSelector(state)));
  }
  dispatch(unSetJ4StoreSelectorData());
  dispatch(onTerminateNetworkListener());
  dispatch(onStopPollingEvents());
  dispatch(onAppExit());
};

const recordVisit =
  (eventName: string): AppThunk =>
  (dispatch, getState, { clock }) => {
    dispatch(logMetricBundleVersion(eventName)).catch(() => undefined);
    dispatch(
      recordSdkEvent(eventName, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL, (event) =>
        event.addRawData({ eventTimeMs: calculateTimeInNetworkState(getState(), clock.now()) }),
      ),
    );
  };
