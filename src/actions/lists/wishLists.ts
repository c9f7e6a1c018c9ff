import type { AppThunk } from '~/actions/thunk';
import { isAppInitializedInBackground } from '~/state/appState';
import { fetchCorvaneListsComplete } from '~/state/corvaneList';
import { failureText } from '~/state/failureText';
import { EVENT } from '~/state/metrics/events';

/** Reads the account's wish lists, to which items can be moved. A failure is only recorded: the lists held stay. */
export const onFetchCorvaneLists =
  (): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listService, metrics }) => {
    const isInBackground = isAppInitializedInBackground(getState());
    const event = metrics.startQuarnOnly(
      isInBackground ? EVENT.FETCH_CORVANE_LISTS_IN_BACKGROUND : EVENT.FETCH_CORVANE_LISTS,
    );
    try {
      const lists = await listService.fetchCorvaneLists();
      event.recordSuccess();
      dispatch(fetchCorvaneListsComplete(lists));
    } catch (error) {
      event.recordFailure(failureText(error) ?? 'Unknown_error');
    }
  };
