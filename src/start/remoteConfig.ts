/** Experiment treatments and settings of the customer, loaded at each start. */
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

const NETWORK_FAILURE = STATUS.NETWORK_FAILURE.text;

const experiments = () => Object.values(featureStore().getTrivexList());

/** From the host where it knows all treatments, else from the list service. Fails only when that cannot be reached. */
export const onLoadConfig =
  (): AppThunk<Promise<void>> =>
  async (dispatch, getState, { applicationContext, metrics, listApi }) => {
    let featureAccess: FeatureAccessModule;
    try {
      featureAccess = applicationContext.getFeatureAccessModule();
    } catch {
      return dispatch(loadFromService());
    }

    const event = metrics.startQuarnOnly(EVENT.LOAD_NATIVE_TRIVEXS);
    dispatch(loadNativeTrivexs());
    const treatments = await getTreatmentsFromHost(featureAccess);
    if (treatments.size !== experiments().length) {
      event.recordFailure('Not all the trivexs are natively retrievable');
      return dispatch(loadFromService());
    }
    dispatch(loadNativeTrivexsComplete(treatments));
    listApi.setupSdkTrivexConfig({ isListSdkV2Enabled: featureStore().isListSdkV2Enabled(getState()) });
    dispatch(loadSettings());
    event.recordSuccess();
  };

/** One after the other. What the host does not know, or answers with anything but a text, is left out. */
async function getTreatmentsFromHost(featureAccess: FeatureAccessModule): Promise<ReadonlyMap<string, string>> {
  const treatments = new Map<string, string>();
  for (const experiment of experiments()) {
    try {
      const treatment: unknown = await featureAccess.getFeatureFlag(experiment);
      if (treatment && isString(treatment)) treatments.set(experiment, treatment);
    } catch {
      // The list service will know.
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

/** Only the first-use tour asks for them, so most customers' are never loaded. Nobody waits; the old ones hold meanwhile. */
const loadSettings = (): AppThunk => (dispatch, getState) => {
  const names = settingNames(getState());
  if (names.length > 0) void dispatch(loadRemoteSettings(names));
};

/** The service takes names that come twice. */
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
    try {
      const settings = await listApi.getRemoteSettings(names, eventName);
      dispatch(loadRemoteSettingsComplete(settings, true));
      dispatch(onConnectionSuccess());
      event.recordSuccess();
    } catch (error) {
      dispatch(onLoadFailure(error, loadRemoteSettingsComplete(undefined, false), event));
    }
  };

/** A refusal is an answer, too: the network works. */
const onLoadFailure =
  (error: unknown, completion: UnknownAction, event: MetricEventRecorder): AppThunk =>
  (dispatch) => {
    const text = getFailureMessage(error) ?? '';
    const isNetworkFailure = text === NETWORK_FAILURE;
    if (isNetworkFailure) dispatch(onConnectionFailure());
    dispatch(completion);
    if (isNetworkFailure) return;
    dispatch(onConnectionSuccess());
    event.recordFailure(text);
  };
