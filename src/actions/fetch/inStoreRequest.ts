import type { AppThunk } from '~/actions/thunk';
import type { ETagContext } from '~/sdk/state/list';
import { storeInformation } from '~/selectors/inStoreContext';
import type { InStoreRequestMetadata } from '~/state/stores/storeChoice';

/** In which store the customer shops, and which of its products we know already. */
export type InStoreRequestContext = {
  readonly storeInformation: InStoreRequestMetadata;
  readonly lorunAppId: string;
  readonly eTagContext: ETagContext;
};

/** `undefined` outside the in-store view. */
export const buildInStoreRequestMetadata =
  (wanted?: InStoreRequestMetadata): AppThunk<Promise<InStoreRequestContext | undefined>> =>
  async (_, getState, { lorunService }) => {
    // Read before anything is awaited: some name a store only for the moment in which they start a fetch.
    const state = getState();
    const store = storeInformation(state, wanted);
    if (!store) return undefined;
    const lorunAppId = await lorunService.getLORUNApplicationId();
    return { storeInformation: store, lorunAppId, eTagContext: state.list.eTagContext };
  };
