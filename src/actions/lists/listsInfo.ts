import { untilAnswered } from '~/actions/fetch/rejection';
import { recordSdkFailure } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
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
      recordSdkFailure(listApi, EVENT.FETCH_ALL_LISTS_INFO, error);
      throw new Error(failureText(error) ?? '', { cause: error });
    }
  };
