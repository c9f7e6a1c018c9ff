import { withErrorHandling } from '~/actions/fetch/rejection';
import { recordSdkFailure } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import { getListsRequestConfig } from './requestParameters';

type ListsRequest = Awaited<ReturnType<typeof getListsRequestConfig>>;

/** Fetches names, categories and sharing of all lists, without their items. Only the v2 API has this. */
export const onFetchAllListsInfo =
  (eventName: string, request?: ListsRequest): AppThunk<Promise<void>> =>
  async (dispatch, _, services) => {
    const { listApi } = services;
    try {
      const requestConfig = request ?? (await getListsRequestConfig(services));
      await withErrorHandling(dispatch, listApi.getListsV2(eventName, {}, {}, {}, requestConfig));
    } catch (error) {
      recordSdkFailure(listApi, EVENT.FETCH_ALL_LISTS_INFO, error);
      throw new Error(getFailureMessage(error) ?? '', { cause: error });
    }
  };
