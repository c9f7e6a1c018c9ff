/** The way from an empty page to one that can be shown: what was kept, who is signed in, what the services know. */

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

/** One attempt to get a page ready. */
export type InitializationOptions = {
  /** With which the host opened the page. */
  readonly url?: string | undefined;
  /** The address for whoever does what it asks for: that is done once, and not again for the next customer. */
  takeUrlOnce(): string | undefined;
  /** The customer is waiting for it; else it is renewed behind their back. */
  readonly isLoadApp?: boolean | undefined;
  /** False once the page has gone: what it loads is still good for the next one, but nothing may go on running for it. */
  isShown(): boolean;
  onDone(isSignedIn: boolean, failure?: unknown): void;
};

export async function initializeApp(core: Core, options: InitializationOptions): Promise<void> {
  let isSignedIn: boolean;
  try {
    const { kova, appSession, clock, listApi } = core.services;
    const timer = kova.start(EVENT.INIT_LIST_SDK);
    const opened = core.openStore();
    timer.recordStatus(true);
    const { dispatch, getState } = await opened;

    dispatch(startAppSession(appSession.sessionId, clock.now()));
    await listApi.addSessionDataAsync({ directedId: directedIdSelector(getState()) });
    core.ListSdk.configurationDoneCallBack();
    localizeMoment();
    isSignedIn = await dispatch(isUserSignedIn());
  } catch (failure) {
    return options.onDone(false, failure);
  }
  if (isSignedIn) await continueInitialization(core, options);
  else options.onDone(false);
}

/** The second half, for a customer who is signed in; `isResumed` where they were not when the first half ran. */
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
        // Another one may have signed in meanwhile: then all that was loaded is the former one's.
      } while (customer !== directedIdSelector(getState()));
      if (options.isShown()) dispatch(setupApp(url));
      dispatch(appInitializationDone());
    });
  } catch (failure) {
    return options.onDone(true, failure);
  }
  options.onDone(true);
}
