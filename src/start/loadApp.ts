import { type DeepLinkResult, handleDeeplink } from '~/actions/deeplinks/handleDeeplink';
import { listFetchers } from '~/actions/fetch/listFetchers';
import { onFetchCorvaneLists } from '~/actions/lists/wishLists';
import { recordSdkEvent, recordSdkFailure } from '~/actions/metrics/sdkEvents';
import { fetchCsrfTokens } from '~/actions/shopping/csrfTokens';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { STATUS } from '~/sdk/http/status';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { isAppInitializedInBackground } from '~/state/appState';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import { logMetricBundleVersion } from './bundleVersion';
import { onLoadConfig } from './remoteConfig';

/**
 * Loads what the services and the host know of the customer. The lists come by themselves: until then the page shows
 * those that were kept.
 */
export const loadApp =
  (url?: string, isLoadApp = false, takeUrlOnce: () => string | undefined = () => url): AppThunk<Promise<void>> =>
  async (dispatch, getState, services) => {
    // Before anything can fail: it is this customer who came by it.
    const link = takeUrlOnce();
    try {
      await dispatch(onLoadConfig());
    } catch (error) {
      // Nobody answers: asking for more would only take longer.
      if (getFailureMessage(error) === STATUS.NETWORK_FAILURE.text) return;
    }
    await dispatch(loadUserInfo());

    const state = getState();
    const { shouldFetchListItems } = await dispatch(openDeepLink(link));
    if (shouldFetchListItems) {
      const eventName = isAppInitializedInBackground(state) ? EVENT.GET_LIST_ITEMS_IN_BACKGROUND : EVENT.GET_LIST_ITEMS;
      dispatch(listFetchers(state).all(eventName, isLoadApp)).catch(() => undefined);
    }
    if (featureStore().isBannerAdFeatureEnabled(state)) void services.displayAdService.loadAds();
    if (featureStore().isMoveToAnotherListEnabledSelector(state)) {
      dispatch(onFetchCorvaneLists()).catch(() => undefined);
    }
    if (featureStore().isOrderMyGroceryEnabledSelector(state)) void dispatch(fetchCsrfTokens());

    const name = isLoadApp ? EVENT.LOAD_APP : EVENT.REFRESH_APP;
    dispatch(recordSdkEvent(name, PUBLISH_SINK_CONFIG.QUARN_ONLY, (event) => event.addIngressUri(url)));
    dispatch(logMetricBundleVersion(name)).catch(() => undefined);
  };

/** A link that leads nowhere costs only itself: the page opens as without one. */
const openDeepLink =
  (url: string | undefined): AppThunk<Promise<DeepLinkResult>> =>
  async (dispatch, _, { listApi }) => {
    try {
      return await dispatch(handleDeeplink(url));
    } catch (failure) {
      recordSdkFailure(listApi, EVENT.DEEP_LINK_FAILED_WITH_VALID_LINK, failure);
      return { shouldFetchListItems: true };
    }
  };

/** A host that cannot tell who the customer is has no members. */
const loadUserInfo =
  (): AppThunk<Promise<void>> =>
  async (_, __, { applicationContext }) => {
    try {
      featureStore().setUserInfo(await applicationContext.getAuthModule().getUserInfoAsync());
    } catch {
      featureStore().setUserInfo(undefined);
    }
  };
