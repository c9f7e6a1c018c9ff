/** Tracks whether the app is in the background, while the page is set up. */

import { onEndOfflineSession, onStartOfflineSession } from '~/actions/metrics/offlineSession';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import type { AppStatus } from '~/platform/interfaces';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { appExit, appLoad, appStateChange, appStateSelector } from '~/state/appState';
import { parseUrl } from '~/state/deeplinks/parseUrl';
import { EVENT } from '~/state/metrics/events';

const { BOTH_QUARN_OSTREL } = PUBLISH_SINK_CONFIG;

/** `url` is the one with which the host opened the page. */
export const onAppLoad =
  (url?: string): AppThunk =>
  (dispatch, getState, { lifecycle }) => {
    // Stop the previous listener: `appLoad` replaces the function that stops it.
    getState().subscriptions.appStateEventListener?.();
    const stop = lifecycle.subscribe((status) => dispatch(onAppStateChange(status)));
    dispatch(appLoad(stop, lifecycle.current(), parseUrl(url)));
  };

export const onAppExit = (): AppThunk => (dispatch, getState) => {
  dispatch(onEndOfflineSession());
  getState().subscriptions.appStateEventListener?.();
  dispatch(appExit());
};

const isInBackground = (status: string) => status === 'inactive' || status === 'background';

const onAppStateChange =
  (status: AppStatus): AppThunk =>
  (dispatch, getState) => {
    const last = appStateSelector(getState());
    if (last === 'active' && isInBackground(status)) {
      dispatch(recordSdkEvent(EVENT.GO_TO_BACKGROUND, BOTH_QUARN_OSTREL));
      dispatch(onEndOfflineSession());
    } else if (isInBackground(last) && status === 'active') {
      dispatch(recordSdkEvent(EVENT.GO_BACK_TO_FOREGROUND, BOTH_QUARN_OSTREL));
      dispatch(onStartOfflineSession());
    }
    dispatch(appStateChange(status));
  };
