import type { AppThunk } from '~/actions/thunk';
import type { RequestContext } from '~/sdk/model/callerContext';
import { storeInformation } from '~/selectors/inStoreContext';
import type { InStoreRequestMetadata } from '~/state/stores/storeChoice';

/** Describes the selected store, with the eTags of its stored products. `undefined` outside of the in-store view. */
export const buildInStoreRequestMetadata =
  (requestedStore?: InStoreRequestMetadata): AppThunk<Promise<RequestContext | undefined>> =>
  async (_, getState, { lorunService }) => {
    // Find the store before the first `await`: some callers set one only while they start a fetch.
    const store = storeInformation(getState(), requestedStore);
    if (!store) return undefined;
    const lorunAppId = await lorunService.getLORUNApplicationId();
    return { storeInformation: store, lorunAppId, eTagContext: getState().list.eTagContext };
  };
