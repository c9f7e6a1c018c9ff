import { withErrorHandling } from '~/actions/fetch/rejection';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { ACTIVITY_IGNORED } from '~/sdk/queue/failure';
import { storedItemSelector } from '~/selectors/currentList';
import { startEdit } from '~/state/appState';
import { createSameCustomerCheck } from '~/state/auth';
import { getCustomBIMetrics } from './customBIMetrics';
import type { ItemWriter, WriterContext } from './itemWriter';
import { createWriterV1 } from './writerV1';
import { createWriterV2 } from './writerV2';

/** Resolves to whether the change was accepted or, offline, queued. Handles failures, so never rejects. */
export const write =
  (send: (writer: ItemWriter) => Promise<unknown>): AppThunk<Promise<boolean>> =>
  async (dispatch, getState, services) => {
    dispatch(startEdit());
    const state = getState();
    const isSameCustomer = createSameCustomerCheck(getState);
    const context: WriterContext = {
      state,
      services,
      listApi() {
        if (!isSameCustomer()) throw new Error(ACTIVITY_IGNORED);
        return services.listApi;
      },
      isProfilePickerRetired: featureStore().isProfilePickerRetiredSelector(state),
      customBIMetrics: (eventType) => getCustomBIMetrics(state, services.listApi, eventType),
      findStoredItem: (item) => storedItemSelector(getState(), item),
    };
    const writerV2 = createWriterV2(context);
    const writer = featureStore().isListSdkV2Enabled(state) ? writerV2 : createWriterV1(context, writerV2);
    return withErrorHandling(dispatch, send(writer));
  };
