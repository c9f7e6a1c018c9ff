/** Runs when the store link appears above the list. */
import { fetchStoreSelectorInitialValue } from '~/actions/shopping/onlineSelection';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { isOnlineSelector } from '~/sdk/state/network';
import { selectedStoreSelector } from '~/selectors/stores/selectedStore';
import { EVENT } from '~/state/metrics/events';
import { getShouldBringUpStoreSelector, storeSelectorBroughtUp } from '~/state/shopping/clmStoreConfig';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';
import { openStoreSelector } from '../storeSelector/openStoreSelector';

const EXPERIMENT = 'DREVO_STATUS_AWARE_STORE_SELECTOR_325731';

const renderEventByBrand: Readonly<Record<string, string | undefined>> = {
  [GVM_BRAND_ID]: EVENT.RENDER_IN_STORE_LIST_WITH_GVM_STORE,
  [BRIZO_BRAND_ID]: EVENT.RENDER_IN_STORE_LIST_WITH_BRIZO_STORE,
};

export const startStoreLink =
  (): AppThunk =>
  (dispatch, getState, { metrics }) => {
    const state = getState();
    if (isOnlineSelector(state) && featureStore().isOrderMyGroceryEnabledSelector(state)) dispatch(refreshStoreLink());
    if (getShouldBringUpStoreSelector(state)) {
      // Only once per launch: the link appears again with each return to this list.
      dispatch(storeSelectorBroughtUp());
      dispatch(openStoreSelector(true));
    }
    const event = renderEventByBrand[selectedStoreSelector(state)?.brandId ?? ''];
    if (event) metrics.start(event).recordEvent();
    void dispatch(recordTrivexTrigger());
  };

/** Reads the customer's location again: it may have changed. */
export const refreshStoreLink = (): AppThunk => (dispatch, getState) => {
  if (!featureStore().isStoreSelectorEnabledSelector(getState())) return;
  dispatch(fetchStoreSelectorInitialValue()).catch(() => undefined);
};

/** Records at the host that this customer takes part in the experiment. */
const recordTrivexTrigger =
  (): AppThunk<Promise<void>> =>
  async (_, __, { applicationContext, kova }) => {
    const counter = kova.start(`${EVENT.TRIVEX_TRIGGER}_${EXPERIMENT}`);
    try {
      const experiments = applicationContext.getTrivexModule();
      await experiments.getTreatmentAsync(EXPERIMENT);
      await experiments.recordTriggerAsync(EXPERIMENT);
      counter.recordStatus(true);
    } catch {
      counter.recordStatus(false);
    }
  };
