/** Opens and ends the first-use tour, and records its events. */
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { getTreatment, treatmentContext } from '~/actions/metrics/treatments';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import { isFtuxV2EnabledSelector } from '~/selectors/ftux';
import { finishedFtux, loadFtux } from '~/state/ftux';
import { EVENT } from '~/state/metrics/events';
import { updateAsyncStorage } from './lastUsage';

/** The groups of customers who get a tour. The ids of its pages start with the group. */
export const FTUX_SEGMENTS_ID = { ALL: 'ftuxseg-all', NEW: 'ftuxseg-new', LAPSE: 'ftuxseg-lapse' } as const;
export type FtuxSegment = (typeof FTUX_SEGMENTS_ID)[keyof typeof FTUX_SEGMENTS_ID];

export const getContentId = (segment: FtuxSegment, pageIndex: number) => `${segment} pageIndex-${pageIndex}`;

/** Reports expect the misspelled "BOTTEM". */
const eventTypes = { FullPage: 'FTUX_FULL_PAGE', BottomSheet: 'FTUX_BOTTEM_SHEET' } as const;
export type FtuxType = keyof typeof eventTypes;

const FTUX = 'TAMU_BAZRO_FTUX_316110';
const FTUX_V2 = 'TAMU_NORRA_FTUX_V2_390938';

type TourEvent = {
  isV2?: boolean;
  contentId?: string;
  clickEventType?: string | undefined;
  delay?: number;
  ftuxType?: FtuxType;
};

const addTourData =
  ({ contentId, clickEventType, delay, ftuxType = 'FullPage' }: TourEvent) =>
  (event: SDKMetricEventRecorder) => {
    event.addTooltipId(contentId).addEventType(eventTypes[ftuxType]);
    if (clickEventType) event.addRawData({ clickEventType });
    if (delay) event.setDelay(delay);
  };

/** Records an event of the tour, with the customer's experiment treatment. */
export const recordFTUXBIMetrics =
  (eventName: string, tour: TourEvent): AppThunk =>
  (dispatch, getState) => {
    const { isV2 = isFtuxV2EnabledSelector(getState()) } = tour;
    void dispatch(recordWithTreatment(eventName, isV2 ? FTUX_V2 : FTUX, tour));
  };

const recordWithTreatment =
  (eventName: string, experiment: string, tour: TourEvent): AppThunk<Promise<void>> =>
  async (dispatch, _, services) => {
    const context = treatmentContext(experiment, await getTreatment(services, experiment));
    dispatch(
      recordSdkEvent(eventName, PUBLISH_SINK_CONFIG.QUARN_ONLY, (event) => {
        addTourData(tour)(event);
        event.addContextList(context);
      }),
    );
  };

export const onLoadFtux =
  (contentId: string, delay: number, pageIndex: number, ftuxType?: FtuxType): AppThunk =>
  (dispatch) => {
    dispatch(loadFtux());
    const eventName = pageIndex === 0 ? EVENT.LOAD_FTUX_FIRST_PAGE : EVENT.LOAD_FTUX_PAGE;
    dispatch(recordFTUXBIMetrics(eventName, { contentId, delay, ftuxType }));
  };

type Ending = {
  clickEventType: string;
  contentId: string;
  startTime: number;
  /** Now, by default. */
  endTime?: number;
  ftuxType?: FtuxType;
};

export const onFinishedFtux = (ending: Ending, shouldRecord = true): AppThunk =>
  endTour(ending, shouldRecord ? EVENT.FINISH_FTUX : undefined);

export const onDismissFtux = (ending: Ending): AppThunk => endTour(ending, EVENT.DISMISS_FTUX);

const endTour =
  ({ startTime, endTime: givenEndTime, ...ending }: Ending, eventName: string | undefined): AppThunk =>
  (dispatch, _, { clock }) => {
    const endTime = givenEndTime ?? clock.now();
    dispatch(finishedFtux(startTime, endTime));
    void dispatch(updateAsyncStorage());
    if (!eventName) return;
    const tour = { ...ending, delay: endTime - startTime };
    dispatch(recordSdkEvent(eventName, PUBLISH_SINK_CONFIG.QUARN_ONLY, addTourData(tour)));
  };

/** Ends the tour without showing it: the customer doesn't need it, or it is unavailable. */
export const onSkipFtux =
  (shouldRecord: boolean, ftuxType?: FtuxType): AppThunk =>
  (dispatch) => {
    if (shouldRecord) void dispatch(recordWithTreatment(EVENT.SKIP_FTUX, FTUX, { ftuxType }));
    dispatch(finishedFtux());
    void dispatch(updateAsyncStorage());
  };
