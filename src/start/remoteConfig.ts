/** Loads the customer's experiment treatments and remote settings at each start. */
import type { UnknownAction } from 'redux';
import { onConnectionFailure, onConnectionSuccess } from '~/actions/connectivity/network';
import type { MetricEventRecorder } from '~/actions/metrics/metricEventRecorder';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { STATUS } from '~/sdk/http/status';
import type { FeatureAccessModule } from '~/sdk/model/hostModules';
import { isString } from '~/sdk/model/typeGuards';
import {
  shouldGetVantroSegmentsForReaccelerationSelector,
  shouldShowBottomSheetTargetedFtuxSelector,
  shouldShowFtuxV2ToLapsedCustomers,
} from '~/selectors/ftux';
import { isAppInitializedInBackground } from '~/state/appState';
import { createSameCustomerCheck } from '~/state/auth';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import {
  loadNativeTrivexs,
  loadNativeTrivexsComplete,
  loadRemoteConfig,
  loadRemoteConfigComplete,
  loadRemoteSettingsComplete,
  REMOTE_SETTINGS_HEADERS,
} from '~/state/remoteConfig';
import type { IAppState } from '~/state/state';
import { withStartTimeout } from './startTimeout';

const NETWORK_FAILURE = STATUS.NETWORK_FAILURE.text;

const experiments = () => Object.values(featureStore().getTrivexList());

/** Loads treatments from the host if it knows all, else from the list service. Rejects only without a network. */
export const onLoadConfig =
  (): AppThunk<Promise<void>> =>
  async (dispatch, getState, { applicationContext, metrics, listApi, timers }) => {
    let featureAccess: FeatureAccessModule;
    try {
      featureAccess = applicationContext.getFeatureAccessModule();
    } catch {
      return dispatch(loadFromService());
    }

    const event = metrics.startQuarnOnly(EVENT.LOAD_NATIVE_TRIVEXS);
    dispatch(loadNativeTrivexs());
    const treatments = await withStartTimeout(timers, getTreatmentsFromHost(featureAccess)).catch(() => undefined);
    if (treatments?.size !== experiments().length) {
      event.recordFailure('Not all the trivexs are natively retrievable');
      return dispatch(loadFromService());
    }
    dispatch(loadNativeTrivexsComplete(treatments));
    listApi.setupSdkTrivexConfig({ isListSdkV2Enabled: featureStore().isListSdkV2Enabled(getState()) });
    dispatch(loadSettings());
    event.recordSuccess();
  };

/** Leaves out experiments for which the host returns no treatment, or anything but a string. */
async function getTreatmentsFromHost(featureAccess: FeatureAccessModule): Promise<ReadonlyMap<string, string>> {
  const treatments = new Map<string, string>();
  for (const experiment of experiments()) {
    try {
      const treatment: unknown = await featureAccess.getFeatureFlag(experiment);
      if (treatment && isString(treatment)) treatments.set(experiment, treatment);
    } catch {
      // The caller then loads all treatments from the list service.
    }
  }
  return treatments;
}

const loadFromService =
  (): AppThunk<Promise<void>> =>
  async (dispatch, _, { listService, metrics }) => {
    const event = metrics.startQuarnOnly(EVENT.LOAD_REMOTE_CONFIG);
    dispatch(loadRemoteConfig());
    try {
      const preferences = await listService.getPreferences(experiments());
      if (!preferences) return;
      dispatch(loadRemoteConfigComplete(preferences, true));
      dispatch(loadSettings());
      dispatch(onConnectionSuccess());
      event.recordSuccess();
    } catch (error) {
      dispatch(onLoadFailure(error, loadRemoteConfigComplete(undefined, false), event));
      if (getFailureMessage(error) === NETWORK_FAILURE) throw error;
    }
  };

/**
 * Loads the settings that the first-use tour needs; for most customers that is none. Runs in the background: until it
 * ends, the stored settings apply.
 */
const loadSettings = (): AppThunk => (dispatch, getState) => {
  const names = settingNames(getState());
  if (names.length > 0) void dispatch(loadRemoteSettings(names));
};

/** May contain duplicates, which the service accepts. */
function settingNames(state: IAppState): readonly string[] {
  const { IS_TOLLO_OWNER, IS_J4_ELIGIBLE, HAS_USED_BAZRO, HAS_LAPSED_BAZRO } = REMOTE_SETTINGS_HEADERS;
  const used = [HAS_USED_BAZRO, HAS_LAPSED_BAZRO];
  return [
    ...(shouldShowBottomSheetTargetedFtuxSelector(state) ? [IS_TOLLO_OWNER, IS_J4_ELIGIBLE] : []),
    ...(shouldGetVantroSegmentsForReaccelerationSelector(state) ? [IS_TOLLO_OWNER, IS_J4_ELIGIBLE, ...used] : []),
    ...(shouldShowFtuxV2ToLapsedCustomers(state) ? used : []),
  ];
}

const loadRemoteSettings =
  (names: readonly string[]): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listApi, metrics }) => {
    const eventName = isAppInitializedInBackground(getState())
      ? EVENT.LOAD_REMOTE_SETTINGS_IN_BACKGROUND
      : EVENT.LOAD_REMOTE_SETTINGS;
    const event = metrics.startQuarnOnly(eventName);
    const isSameCustomer = createSameCustomerCheck(getState);
    try {
      const settings = await listApi.getRemoteSettings(names, eventName);
      if (!isSameCustomer()) return;
      dispatch(loadRemoteSettingsComplete(settings, true));
      dispatch(onConnectionSuccess());
      event.recordSuccess();
    } catch (error) {
      dispatch(onLoadFailure(error, loadRemoteSettingsComplete(undefined, false), event));
    }
  };

/** Goes offline if there was no response. Any other error is a response, so the network works. */
const onLoadFailure =
  (error: unknown, completion: UnknownAction, event: MetricEventRecorder): AppThunk =>
  (dispatch) => {
    const message = getFailureMessage(error) ?? '';
    const isNetworkFailure = message === NETWORK_FAILURE;
    if (isNetworkFailure) dispatch(onConnectionFailure());
    dispatch(completion);
    if (isNetworkFailure) return;
    dispatch(onConnectionSuccess());
    event.recordFailure(message);
  };
