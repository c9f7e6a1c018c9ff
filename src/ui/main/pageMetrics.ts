/** How long the page took to appear. All times are milliseconds since 1970; a host that gives none gets no delays. */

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

/** Until the host had the screen's code and put the screen up. */
export const logBundleDownloadMetrics =
  (initialIngressTime: number | undefined, appMountTime: number | undefined): AppThunk =>
  (dispatch) => {
    if (initialIngressTime === undefined) return;
    dispatch(recordDelay(EVENT.BUNDLE_DOWNLOAD_TIME, initialIngressTime, appMountTime, { initialIngressTime }));
  };

/** Until the page's body stood. A customer who had to sign in first would count as a slow start. */
export const logPageMountMetrics =
  (appMountTime: number | undefined): AppThunk =>
  (dispatch, getState, { clock }) => {
    const state = getState();
    if (wasPromptedToSignInSelector(state)) return;
    const eventName = getEventNameForDeepLinkIngress(state, EVENT.RENDER_MAIN_PAGE_CONTENT_COMPONENT);
    dispatch(recordDelay(eventName, appMountTime, clock.now(), { appMountTime }));
  };

/** Until it was clear which tab to show. */
export const logTabFirstRender =
  (appMountTime: number | undefined): AppThunk =>
  (dispatch, getState, { clock }) =>
    dispatch(
      recordDelay(getEventNameForDeepLinkIngress(getState(), EVENT.TAB_FIRST_RENDER), appMountTime, clock.now()),
    );

/** Under which name the list page reports its own first drawing. */
export const getLoadPageEventName = (state: IAppState, isLoadApp: boolean): string =>
  isLoadApp ? getEventNameForDeepLinkIngress(state, EVENT.LIST_PAGE_RENDERED) : EVENT.LIST_PAGE_BACKGROUND_REFRESH;
