import { recordOutcome } from '~/actions/metrics/recordOutcome';
import type { AppThunk } from '~/actions/thunk';
import { isAppInitializedInBackground } from '~/state/appState';
import { fetchCorvaneListsComplete } from '~/state/corvaneList';
import { EVENT } from '~/state/metrics/events';

/** Fetches the account's wish lists, to which items can be moved. After a failure, keeps the stored ones. */
export const onFetchCorvaneLists =
  (): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listService, metrics }) => {
    const isInBackground = isAppInitializedInBackground(getState());
    const event = metrics.startQuarnOnly(
      isInBackground ? EVENT.FETCH_CORVANE_LISTS_IN_BACKGROUND : EVENT.FETCH_CORVANE_LISTS,
    );
    const read = recordOutcome(event, () => listService.fetchCorvaneLists(), { defaultMessage: 'Unknown_error' });
    const lists = await read.catch(() => undefined);
    if (lists) dispatch(fetchCorvaneListsComplete(lists));
  };
