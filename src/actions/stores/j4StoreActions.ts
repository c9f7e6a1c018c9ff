/** Reads and changes the store of a local market, which the host's own store selector provides. */

import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { recordOutcome } from '~/actions/metrics/recordOutcome';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { createSameCustomerCheck } from '~/state/auth';
import { EVENT } from '~/state/metrics/events';
import { getCLMBrandId } from '~/state/shopping/clmStoreConfig';
import { setOnlineShoppingSelection, unsetOnlineShoppingSelection } from '~/state/shopping/onlineShoppingSelection';
import {
  getIStoreFromJ4StoreSelectorData,
  type J4StoreSelectorData,
  readJ4StoreSelectorData,
} from '~/state/stores/j4Store';
import {
  fetchJ4StoreSelectorDataFailure,
  fetchJ4StoreSelectorDataStart,
  fetchJ4StoreSelectorDataSuccess,
  setJ4StoreForMetadataOverride,
  setJ4StoreSelectorStore,
  unSetJ4StoreForMetadataOverride,
} from '~/state/stores/store';

/** Never rejects: a failure is stored in the state. */
export const fetchJ4StoreSelectorData =
  (): AppThunk<Promise<void>> =>
  async (dispatch, getState, { applicationContext, listApi }) => {
    dispatch(fetchJ4StoreSelectorDataStart());
    dispatch(unsetOnlineShoppingSelection());
    const brandId = getCLMBrandId(getState());
    const isSameCustomer = createSameCustomerCheck(getState);
    const event = listApi.startSDKMetricEvent(EVENT.FETCH_J4_STORE_DATA, PUBLISH_SINK_CONFIG.QUARN_ONLY);
    const read = recordOutcome(event, async () => {
      const data = readJ4StoreSelectorData(await applicationContext.getJ4StoreSelectorModule().getStoreData(brandId));
      if (!data) throw new Error('No response from J4 store selector service');
      return data;
    });
    const data = await read.catch(() => undefined);
    if (!isSameCustomer()) return;
    dispatch(data ? fetchJ4StoreSelectorDataSuccess(data) : fetchJ4StoreSelectorDataFailure());
    if (data) dispatch(setOnlineShoppingSelection({ brandId }));
  };

/** Selects another store, and fetches the list with the products available there. */
export const selectJ4StoreSelectorStore =
  (data: J4StoreSelectorData): AppThunk =>
  (dispatch) => {
    dispatch(setJ4StoreSelectorStore(data));
    dispatch(setJ4StoreForMetadataOverride(getIStoreFromJ4StoreSelectorData(data)));
    dispatch(onFetchAllItems(EVENT.GET_LIST_ITEMS)).catch(() => undefined);
    // The fetch has already read the override.
    dispatch(unSetJ4StoreForMetadataOverride());
  };
