import { endEvent } from '~/actions/metrics/recordOutcome';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { bundleVersionSelector, fetchBundleVersion, fetchBundleVersionComplete } from '~/state/appState';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';

/** Counts `name` with the version of the JavaScript bundle. Asks the host for the version until it has returned one. */
export const logMetricBundleVersion =
  (name: string): AppThunk<Promise<void>> =>
  async (dispatch, getState, { kova }) => {
    if (!bundleVersionSelector(getState())) await dispatch(onFetchBundleVersion());
    kova.start(`${name}_${bundleVersionSelector(getState())}`).record();
  };

const onFetchBundleVersion =
  (): AppThunk<Promise<void>> =>
  async (dispatch, _, { listApi, applicationContext }) => {
    const event = listApi.startSDKMetricEvent(EVENT.FETCH_BUNDLE_VERSION, PUBLISH_SINK_CONFIG.QUARN_ONLY);
    dispatch(fetchBundleVersion());
    try {
      const version = await applicationContext.getEnvironmentModule().getPackageVersionAsync();
      if (!version) return;
      dispatch(fetchBundleVersionComplete(version));
      endEvent(event);
    } catch (error) {
      endEvent(event, getFailureMessage(error) ?? '');
    }
  };
