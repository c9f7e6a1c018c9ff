import { recordSdkFailure } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { isListRefreshedSelector } from '~/sdk/state/list';
import {
  hasLapsedBazroSelector,
  hasUsedBazroSelector,
  isFtuxV2EnabledSelector,
  shouldShowFtuxV2PageSelector,
  shouldShowFtuxV2ToLapsedCustomers,
} from '~/selectors/ftux';
import { isFinishedFtuxSelector, onResetFtux } from '~/state/ftux';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { FTUX_SEGMENTS_ID, type FtuxSegment, getContentId, onLoadFtux, onSkipFtux } from './ftux';
import { isLastUsageLongAgo } from './lastUsage';

type Situation = {
  areImagesReady: boolean;
  /** When the tour's page mounted. `appMountTime`: when the screen did. */
  startTime: number;
  appMountTime: number;
  /** Whether customers who return after a long time may get the tour again. */
  canReset: boolean;
};

/** Decides whether to show the tour now. Resolves to the customer's group, or `undefined` for no tour. */
export const decideFtux =
  ({ areImagesReady, startTime, appMountTime, canReset }: Situation): AppThunk<Promise<FtuxSegment | undefined>> =>
  async (dispatch, getState, { clock, listApi }) => {
    const isLapsed = hasLapsed(getState()) && (await dispatch(isLastUsageLongAgo()));
    // `canReset` is `false` after the first tour: if the device can't store its date, it would restart after each end.
    if (isLapsed && areImagesReady && canReset) dispatch(onResetFtux());

    const state = getState();
    const isListRefreshed = isListRefreshedSelector(state);
    const isNew = isListRefreshed && areImagesReady && shouldShowFtuxV2PageSelector(state) && isNewCustomer(state);
    if (isNew || (isLapsed && areImagesReady && !isFinishedFtuxSelector(state))) {
      const segment = isNew ? FTUX_SEGMENTS_ID.NEW : FTUX_SEGMENTS_ID.LAPSE;
      dispatch(onLoadFtux(getContentId(segment, 1), startTime - appMountTime, 0));
      return segment;
    }

    // Don't skip the tour before images, list and settings have loaded: the customer may still need it.
    const isDecided = areImagesReady && isListRefreshed && hasLapsedBazroSelector(state) !== null;
    if (isDecided) dispatch(onSkipFtux(shouldShowFtuxV2PageSelector(state)));
    const reason = `newCustomerGated: ${isNewCustomer(state)}, isLapsedCustomer: ${isLapsed}`;
    const failure = ` Print value for debug -  ${reason}, total time: ${clock.now() - appMountTime}`;
    recordSdkFailure(listApi, EVENT.SHOW_FTUX_WITH_VANTRO_SEGMENTS, failure, PUBLISH_SINK_CONFIG.OSTREL_ONLY);
    return undefined;
  };

const hasLapsed = (state: IAppState) =>
  shouldShowFtuxV2ToLapsedCustomers(state) && hasLapsedBazroSelector(state) === true;

/** Customers who have used the lists elsewhere count as new only if there is no tour for lapsed customers. */
const isNewCustomer = (state: IAppState) =>
  isFtuxV2EnabledSelector(state) && !(shouldShowFtuxV2ToLapsedCustomers(state) && hasUsedBazroSelector(state));
