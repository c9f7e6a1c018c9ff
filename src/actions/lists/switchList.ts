import { onFetchItemsByListIdV2 } from '~/actions/fetch/fetchListItems';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { setCurrentListId } from '~/sdk/state/listActions';
import { actorRole } from '~/selectors/actorRole';
import { customerIdSelector } from '~/selectors/currentList';
import { EVENT } from '~/state/metrics/events';

/** The first interface has read all lists together: there is nothing to fetch. */
export const onSwitchList =
  (listId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listApi }) => {
    dispatch(setCurrentListId(listId));
    const state = getState();
    if (featureStore().isListSdkV2Enabled(state)) {
      // The list is current by now. Made so by the answer, it would come back when the customer has gone on to another.
      dispatch(onFetchItemsByListIdV2(EVENT.GET_LIST_ITEMS, listId)).catch(() => undefined);
    }
    const event = listApi.startSDKMetricEvent(EVENT.SWITCH_LIST, PUBLISH_SINK_CONFIG.QUARN_ONLY);
    event.addActorRole(actorRole(state) ?? '').addOwnerCustomerId(customerIdSelector(state));
    await event
      .addListProperties(listId, state)
      .recordSuccess()
      .catch(() => undefined);
  };
