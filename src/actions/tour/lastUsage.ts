/** Stores the day on which the tour last ended or was skipped. It has its own storage key, outside the stored state. */
import { recordSdkFailure } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { isNumber } from '~/sdk/model/typeGuards';
import { TRAILING_DAYS_LIMIT } from '~/selectors/ftux';
import { getCustomTime } from '~/state/days';
import { EVENT } from '~/state/metrics/events';

export const LOCAL_STORAGE_KEY = { LAST_USAGE_TIME_STAMP: 'last_usage_time_stamp' } as const;
const { LAST_USAGE_TIME_STAMP } = LOCAL_STORAGE_KEY;

/** Local midnight, `dayOffset` days from today. */
const midnight = (dayOffset: number, now: number) => getCustomTime(dayOffset, 0, 0, 0, 0, now);

export const updateAsyncStorage =
  (): AppThunk<Promise<void>> =>
  async (dispatch, _, { storage, clock }) => {
    try {
      await storage.set(LAST_USAGE_TIME_STAMP, JSON.stringify(midnight(0, clock.now())));
    } catch (error) {
      dispatch(recordFailure(EVENT.ADD_LAST_USAGE_TIME_TO_LOCAL_STORAGE, error));
    }
  };

/** Resolves to `true` if that day is more than 30 days ago, or unknown. */
export const isLastUsageLongAgo =
  (): AppThunk<Promise<boolean>> =>
  async (dispatch, _, { storage, clock }) => {
    try {
      const day: unknown = JSON.parse((await storage.get(LAST_USAGE_TIME_STAMP)) ?? 'null');
      return !isNumber(day) || day < midnight(-TRAILING_DAYS_LIMIT, clock.now());
    } catch (error) {
      dispatch(recordFailure(EVENT.RETRIEVE_LAST_USAGE_TIME_TO_LOCAL_STORAGE, error));
      return true;
    }
  };

export const removeLastUsage =
  (): AppThunk<Promise<void>> =>
  (_, __, { storage }) =>
    storage.remove(LAST_USAGE_TIME_STAMP);

const recordFailure =
  (eventName: string, error: unknown): AppThunk =>
  (_, __, { listApi }) => {
    recordSdkFailure(listApi, eventName, error, PUBLISH_SINK_CONFIG.OSTREL_ONLY);
  };
