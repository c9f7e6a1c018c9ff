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
import { createSameCustomerCheck } from '~/state/auth';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import { logMetricBundleVersion } from './bundleVersion';
import { onLoadConfig } from './remoteConfig';
import { withStartTimeout } from './startTimeout';

/**
 * Loads the customer's treatments, settings and user info, and follows the deep link. Starts to fetch the lists but
 * doesn't wait for them: until they arrive, the page shows the stored ones.
 */
export const loadApp =
  (url?: string, isLoadApp = false, takeUrlOnce: () => string | undefined = () => url): AppThunk<Promise<void>> =>
  async (dispatch, getState, services) => {
    // Take the link before the first request. If that fails, the link must not remain for the next customer.
    const link = takeUrlOnce();
    const isSameCustomer = createSameCustomerCheck(getState);
    try {
      await dispatch(onLoadConfig());
    } catch (error) {
      // Without a network, skip all other requests: the page would only open later. The host still has the user info.
      if (getFailureMessage(error) === STATUS.NETWORK_FAILURE.text) return void dispatch(loadUserInfo());
    }
    await dispatch(loadUserInfo());

    const state = getState();
    const { shouldFetchListItems } = await dispatch(openDeepLink(isSameCustomer() ? link : undefined));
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

/** A failing link is recorded and ignored: the page opens as usual. A slow one takes effect on the open page. */
const openDeepLink =
  (url: string | undefined): AppThunk<Promise<DeepLinkResult>> =>
  async (dispatch, _, { listApi, timers }) => {
    const nothingFetched = { shouldFetchListItems: true };
    const pending = dispatch(handleDeeplink(url)).catch((failure) => {
      recordSdkFailure(listApi, EVENT.DEEP_LINK_FAILED_WITH_VALID_LINK, failure);
      return nothingFetched;
    });
    return withStartTimeout(timers, pending).catch(() => nothingFetched);
  };

/**
 * Without the user info, the customer can't shop online until the next start, but keeps the chosen address or pickup
 * store.
 */
const loadUserInfo =
  (): AppThunk<Promise<void>> =>
  async (_, getState, { applicationContext, timers }) => {
    const isSameCustomer = createSameCustomerCheck(getState);
    const request = async () => withStartTimeout(timers, applicationContext.getAuthModule().getUserInfoAsync());
    const userInfo = await request().catch(() => undefined);
    if (isSameCustomer()) featureStore().setUserInfo(userInfo);
  };
