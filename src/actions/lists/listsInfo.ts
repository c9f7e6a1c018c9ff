import { untilAnswered } from '~/actions/fetch/rejection';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { failureText } from '~/state/failureText';
import { EVENT } from '~/state/metrics/events';
import { getListsRequestConfig } from './requestParameters';

type ListsRequest = Awaited<ReturnType<typeof getListsRequestConfig>>;

/** Names, categories and sharing of all lists, without their items. Only the second interface has this. */
export const onFetchAllListsInfo =
  (eventName: string, request?: ListsRequest): AppThunk<Promise<void>> =>
  async (dispatch, _, services) => {
    const { listApi } = services;
    try {
      const wanted = request ?? (await getListsRequestConfig(services));
      await untilAnswered(dispatch, listApi.getListsV2(eventName, {}, {}, {}, wanted));
    } catch (error) {
      const text = failureText(error) ?? '';
      const event = listApi.startSDKMetricEvent(EVENT.FETCH_ALL_LISTS_INFO, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL);
      event.recordFailure(text).catch(() => undefined);
      throw new Error(text, { cause: error });
    }
  };
