import type { AppThunk } from '~/actions/thunk';
import type { RequestContext } from '~/sdk/model/callerContext';
import { storeInformation } from '~/selectors/inStoreContext';
import type { InStoreRequestMetadata } from '~/state/stores/storeChoice';

/** In which store the customer shops, and which of its products we know already; `undefined` outside the in-store view. */
export const buildInStoreRequestMetadata =
  (requestedStore?: InStoreRequestMetadata): AppThunk<Promise<RequestContext | undefined>> =>
  async (_, getState, { lorunService }) => {
    // Read before anything is awaited: some name a store only for the moment in which they start a fetch.
    const state = getState();
    const store = storeInformation(state, requestedStore);
    if (!store) return undefined;
    const lorunAppId = await lorunService.getLORUNApplicationId();
    return { storeInformation: store, lorunAppId, eTagContext: state.list.eTagContext };
  };
