/** What the bar above the list does when it is pressed. */
import { SelectorEventName } from '~/actions/shopping/biMetricLoggingService';
import { logSelection } from '~/actions/shopping/logSelection';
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

/** To another way to shop. The second variant forgets the choice first. */
export const onClickLinkText = (): AppThunk => (dispatch, getState) => {
  const features = featureStore();
  const state = getState();
  // The events tell of the choice that is left.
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

/** Takes the step, then tells of it by each of these names. */
const runAndRecord =
  (names: readonly string[], selection: OnlineShoppingSelectionState, step: AppThunk): AppThunk =>
  (dispatch, _, { kova }) => {
    let isDone = true;
    try {
      dispatch(step);
    } catch {
      isDone = false;
    }
    for (const name of names) {
      if (isDone) dispatch(logSelection(name, selection));
      kova.start(name).recordStatus(isDone);
    }
  };
