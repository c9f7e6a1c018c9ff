import { recordSdkFailure } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { isListRefreshedSelector } from '~/selectors/currentList';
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
  /** When the page with the tour was made, and the screen before it. */
  startTime: number;
  appMountTime: number;
  /** A customer who comes back after a long time may see the tour once more. */
  canReset: boolean;
};

/** Decides whether the tour shows now. Returns for whom it does. */
export const decideFtux =
  ({ areImagesReady, startTime, appMountTime, canReset }: Situation): AppThunk<Promise<FtuxSegment | undefined>> =>
  async (dispatch, getState, { clock, listApi }) => {
    const isLapsed = hasLapsed(getState()) && (await dispatch(isLastUsageLongAgo()));
    // A device that cannot keep the day would show the tour again after each end.
    if (isLapsed && areImagesReady && canReset) dispatch(onResetFtux());

    const state = getState();
    const isListRefreshed = isListRefreshedSelector(state);
    const isNew = isListRefreshed && areImagesReady && shouldShowFtuxV2PageSelector(state) && isNewCustomer(state);
    if (isNew || (isLapsed && areImagesReady && !isFinishedFtuxSelector(state))) {
      const segment = isNew ? FTUX_SEGMENTS_ID.NEW : FTUX_SEGMENTS_ID.LAPSE;
      dispatch(onLoadFtux(getContentId(segment, 1), startTime - appMountTime, 0));
      return segment;
    }

    // While the pictures or the first list are on their way, nobody can say that this customer needs no tour.
    const isDecided = areImagesReady && isListRefreshed && hasLapsedBazroSelector(state) !== null;
    if (isDecided) dispatch(onSkipFtux(shouldShowFtuxV2PageSelector(state)));
    const reason = `newCustomerGated: ${isNewCustomer(state)}, isLapsedCustomer: ${isLapsed}`;
    const failure = ` Print value for debug -  ${reason}, total time: ${clock.now() - appMountTime}`;
    recordSdkFailure(listApi, EVENT.SHOW_FTUX_WITH_VANTRO_SEGMENTS, failure, PUBLISH_SINK_CONFIG.OSTREL_ONLY);
    return undefined;
  };

const hasLapsed = (state: IAppState) =>
  shouldShowFtuxV2ToLapsedCustomers(state) && hasLapsedBazroSelector(state) === true;

/** Who has used the lists elsewhere counts as new only while nobody welcomes those who come back. */
const isNewCustomer = (state: IAppState) =>
  isFtuxV2EnabledSelector(state) && !(shouldShowFtuxV2ToLapsedCustomers(state) && hasUsedBazroSelector(state));
