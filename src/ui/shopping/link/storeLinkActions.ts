/** Actions of the bar above the list. */
import { SelectorEventName } from '~/actions/shopping/biMetricLoggingService';
import { logStoreSelectorBIMetricsAction } from '~/actions/shopping/logSelection';
import { resetStoreSelector } from '~/actions/shopping/onlineSelection';
import { navigateToOrderMyGrocery } from '~/actions/shopping/orderMyGrocery';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { isStatusAwareSelector, shoppingModeSelector } from '~/selectors/shopping/storeLink';
import {
  type OnlineShoppingSelectionState,
  onlineShoppingSelectionSelector,
} from '~/state/shopping/onlineShoppingSelection';
import { openStorePageOrSheet } from '~/ui/stores/openStoreSheet';
import { openStoreSelector } from '../storeSelector/openStoreSelector';

const { SHOP_YOUR_LIST_OMG_INGRESS, STORE_SELECTOR_SWITCH_INGRESS, INSTORE_VIEW_EXIT, STORE_SELECTOR_CX_RESET } =
  SelectorEventName;

export const onPressShopYourListButton = (): AppThunk => (dispatch, getState) => {
  const state = getState();
  if (!isStatusAwareSelector(state)) return dispatch(openStorePageOrSheet(openStoreSelector));
  const mode = shoppingModeSelector(state);
  if (mode === undefined) return dispatch(openStoreSelector(true));
  if (mode === 'InStore') return;
  const selection = onlineShoppingSelectionSelector(state);
  const openOrderPage: AppThunk = () => void dispatch(navigateToOrderMyGrocery()).catch(() => undefined);
  dispatch(runAndRecord([SHOP_YOUR_LIST_OMG_INGRESS], selection, openOrderPage));
};

/** Lets the customer change the shopping mode. The second variant of the bar first resets the current choice. */
export const onClickLinkText = (): AppThunk => (dispatch, getState) => {
  const features = featureStore();
  const state = getState();
  // Read it before the reset: the events report the previous choice.
  const selection = onlineShoppingSelectionSelector(state);
  if (features.isStatusAwareStoreSelectorV1Enabled(state)) {
    dispatch(runAndRecord([STORE_SELECTOR_SWITCH_INGRESS], selection, openStoreSelector(true)));
  } else if (features.isStatusAwareStoreSelectorV2Enabled(state)) {
    const isInStore = shoppingModeSelector(state) === 'InStore';
    const event = isInStore ? INSTORE_VIEW_EXIT : STORE_SELECTOR_SWITCH_INGRESS;
    dispatch(
      runAndRecord([event, STORE_SELECTOR_CX_RESET], selection, () => {
        dispatch(resetStoreSelector());
        if (!isInStore) dispatch(openStoreSelector(true));
      }),
    );
  }
};

/** Runs the action, then records its outcome under each name. */
const runAndRecord =
  (names: readonly string[], selection: OnlineShoppingSelectionState, action: AppThunk): AppThunk =>
  (dispatch, _, { kova }) => {
    let isDone = true;
    try {
      dispatch(action);
    } catch {
      isDone = false;
    }
    for (const name of names) {
      if (isDone) dispatch(logStoreSelectorBIMetricsAction(name, selection));
      kova.start(name).recordStatus(isDone);
    }
  };
