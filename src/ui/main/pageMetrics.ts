/** Records how long the page took to appear. Times are epoch milliseconds. Without one, the delay is left out. */

import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { getEventNameForDeepLinkIngress } from '~/selectors/deeplinks/eventNames';
import { wasPromptedToSignInSelector } from '~/state/auth';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';

const recordDelay =
  (eventName: string, from: number | undefined, to: number | undefined, rawData?: Record<string, unknown>): AppThunk =>
  (dispatch) => {
    dispatch(
      recordSdkEvent(eventName, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL, (event) => {
        event.addRawData(rawData);
        if (from !== undefined && to !== undefined) event.setDelay(to - from);
      }),
    );
  };

/** Records the time from the request to open the screen until the host had downloaded and mounted it. */
export const logBundleDownloadMetrics =
  (initialIngressTime: number | undefined, appMountTime: number | undefined): AppThunk =>
  (dispatch) => {
    if (initialIngressTime === undefined) return;
    dispatch(recordDelay(EVENT.BUNDLE_DOWNLOAD_TIME, initialIngressTime, appMountTime, { initialIngressTime }));
  };

/** Records the time until the page's body mounted. Skipped after a sign-in prompt: that would count as a slow start. */
export const logPageMountMetrics =
  (appMountTime: number | undefined): AppThunk =>
  (dispatch, getState, { clock }) => {
    const state = getState();
    if (wasPromptedToSignInSelector(state)) return;
    const eventName = getEventNameForDeepLinkIngress(state, EVENT.RENDER_MAIN_PAGE_CONTENT_COMPONENT);
    dispatch(recordDelay(eventName, appMountTime, clock.now(), { appMountTime }));
  };

/** Records the time until the first tab was chosen. */
export const logTabFirstRender =
  (appMountTime: number | undefined): AppThunk =>
  (dispatch, getState, { clock }) =>
    dispatch(
      recordDelay(getEventNameForDeepLinkIngress(getState(), EVENT.TAB_FIRST_RENDER), appMountTime, clock.now()),
    );

/** Returns the name of the event for the list page's first render. */
export const getLoadPageEventName = (state: IAppState, isLoadApp: boolean): string =>
  isLoadApp ? getEventNameForDeepLinkIngress(state, EVENT.LIST_PAGE_RENDERED) : EVENT.LIST_PAGE_BACKGROUND_REFRESH;
