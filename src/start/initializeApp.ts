import { getAppStore } from '~/actions/appStore';
import { recordOutcome } from '~/actions/metrics/recordOutcome';
import { isUserSignedIn } from '~/actions/signIn/signIn';
import { localizeMoment } from '~/resources/current';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { getEventNameForDeepLinkIngressWithIngressUrl } from '~/selectors/deeplinks/eventNames';
import { appInitializationDone, appInitializationInBackground, startAppSession } from '~/state/appState';
import { directedIdSelector } from '~/state/auth';
import { EVENT } from '~/state/metrics/events';
import type { Core } from './createCore';
import { loadApp } from './loadApp';
import { setupApp } from './page';
import { waitAtStart } from './startTimeout';

export type InitializationOptions = {
  /** The URL with which the host opened the page. */
  readonly url?: string | undefined;
  /** Returns each URL only once, so that its deep link doesn't run again for the next customer. */
  takeUrlOnce(): string | undefined;
  /** `false` if the page is refreshed in the background. */
  readonly isLoadApp?: boolean | undefined;
  /** `false` once the customer has left the page. The next page can use the loaded data, but no poller may start. */
  isShown(): boolean;
  onDone(isSignedIn: boolean, failure?: unknown): void;
};

/** Restores the stored state and checks the sign-in. Then loads the page's data, if a customer is signed in. */
export async function initializeApp(core: Core, options: InitializationOptions): Promise<void> {
  let isSignedIn: boolean;
  try {
    const { kova, appSession, clock, listApi, timers } = core.services;
    const timer = kova.start(EVENT.INIT_LIST_SDK);
    const opened = core.openStore();
    timer.recordStatus(true);
    const { dispatch, getState } = await opened;

    dispatch(startAppSession(appSession.sessionId, clock.now()));
    await waitAtStart(timers, listApi.addSessionDataAsync({ directedId: directedIdSelector(getState()) }));
    core.ListSdk.configurationDoneCallBack();
    localizeMoment();
    isSignedIn = await dispatch(isUserSignedIn());
  } catch (failure) {
    return options.onDone(false, failure);
  }
  if (isSignedIn) await continueInitialization(core, options);
  else options.onDone(false);
}

/**
 * Loads the data of the signed-in customer and starts the page's poller and listeners. Pass `isResumed` if the customer
 * signed in after `initializeApp` had ended.
 */
export async function continueInitialization(
  core: Core,
  options: InitializationOptions,
  isResumed = false,
): Promise<void> {
  const { url, isLoadApp } = options;
  const { listApi } = core.services;
  const { dispatch, getState } = getAppStore(listApi);
  const eventName = isResumed ? EVENT.INIT_APP_RESUME : EVENT.INIT_APP;
  const event = listApi.startSDKMetricEvent(
    getEventNameForDeepLinkIngressWithIngressUrl(getState(), eventName, url),
    PUBLISH_SINK_CONFIG.QUARN_ONLY,
  );
  try {
    await recordOutcome(event, async () => {
      if (isResumed) dispatch(appInitializationInBackground());
      let customer: string;
      do {
        customer = directedIdSelector(getState());
        await dispatch(loadApp(url, isLoadApp, options.takeUrlOnce));
        // Load again if another customer signed in during the load: the data belongs to the previous one.
      } while (customer !== directedIdSelector(getState()));
      if (options.isShown()) dispatch(setupApp(url));
      dispatch(appInitializationDone());
    });
  } catch (failure) {
    return options.onDone(true, failure);
  }
  options.onDone(true);
}
