import { useMemo } from 'react';
import { Dimensions, Keyboard } from 'react-native';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import type { DisplayItem } from '~/lists/displayItem';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { currentDisplayItemSelector } from '~/selectors/currentList';
import { EVENT } from '~/state/metrics/events';
import { useAppDispatch } from '~/ui/kit/appStore';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import { swipeableManager } from '../rows/swipeableManager';
import { ItemBottomSheet } from './ItemBottomSheet';
import { itemMenuContext, menuPositions } from './menuRows';

/** What the customer tapped to open the menu: its button, or the item itself. */
type MenuTrigger = 'button' | 'item';

/** Opens an item's menu from its row. Reads the state only then, so that the row doesn't re-render for it. */
export function useItemMenu(): { open(item: DisplayItem, trigger?: MenuTrigger): void } {
  const dispatch = useAppDispatch();
  return useMemo(() => ({ open: (item, trigger = 'button') => dispatch(openMenuBy[trigger](item)) }), [dispatch]);
}

const openMenuBy: Record<MenuTrigger, (item: DisplayItem) => AppThunk> = {
  button: (item) => (dispatch) => {
    swipeableManager.recenterAndSetSwipeable();
    dispatch(openUpItemMenuBottomSheet(item));
    dispatch(recordSdkEvent(EVENT.CLICK_ITEM_ELLIPSE_BUTTON, PUBLISH_SINK_CONFIG.QUARN_ONLY));
  },
  item: (item) => (dispatch) => {
    dispatch(openUpItemMenuBottomSheet(item, { tapToBringUpBottomSheet: true }));
    dispatch(recordSdkEvent(EVENT.CLICK_ITEM_COMPONENT, PUBLISH_SINK_CONFIG.QUARN_ONLY));
  },
};

type ItemMenuOptions = { negativeFeedbackSelected?: boolean; tapToBringUpBottomSheet?: boolean };

/** Opens the item menu, also to return from the sheets that it leads to. */
export const openUpItemMenuBottomSheet =
  (
    item: DisplayItem,
    { negativeFeedbackSelected = false, tapToBringUpBottomSheet = false }: ItemMenuOptions = {},
  ): AppThunk =>
  (dispatch, getState) => {
    Keyboard.dismiss();
    const shown = currentDisplayItemSelector(getState(), item) ?? item;
    const context = itemMenuContext(getState(), shown);
    const positions = menuPositions(context, shown, Dimensions.get('window').height);
    bottomSheetManager.renderBottomSheet(
      <ItemBottomSheet
        item={shown}
        context={context}
        bottomSheetInitialPosition={positions.initialPosition}
        negativeFeedbackSelected={negativeFeedbackSelected}
        onRenderItemMenu={(next) => dispatch(openUpItemMenuBottomSheet(shown, next))}
      />,
      { ingressType: 'itemMenu', tapToBringUpBottomSheet, ...positions },
    );
  };
