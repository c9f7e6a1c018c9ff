import { listFetchers } from '~/actions/fetch/listFetchers';
import { recordSdkSuccess } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { PLACEHOLDER_LIST_ID } from '~/sdk/model/temporaryRecords';
import { setCurrentListId } from '~/sdk/state/listActions';
import { actorRole } from '~/selectors/actorRole';
import { customerIdSelector } from '~/selectors/currentList';
import { EVENT } from '~/state/metrics/events';

/** Pass `willFetchAll` if the caller fetches all lists next: the activity queue drops one of two parallel reads. */
export const onSwitchList =
  (listId: string, willFetchAll = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // The placeholder shows while no list is current. It disappears once its items have moved to the default list.
    dispatch(setCurrentListId(listId === PLACEHOLDER_LIST_ID ? '' : listId));
    const state = getState();
    if (!willFetchAll) dispatch(listFetchers(state).opened(listId)).catch(() => undefined);
    dispatch(
      recordSdkSuccess(EVENT.SWITCH_LIST, PUBLISH_SINK_CONFIG.QUARN_ONLY, (event) =>
        event
          .addActorRole(actorRole(state) ?? '')
          .addOwnerCustomerId(customerIdSelector(state))
          .addListProperties(listId, state),
      ),
    );
  };
