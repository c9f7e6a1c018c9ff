import { useMemo } from 'react';
import { Dimensions, Keyboard } from 'react-native';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import type { DisplayItem } from '~/lists/displayItem';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { shownItemSelector } from '~/selectors/currentList';
import { EVENT } from '~/state/metrics/events';
import { useAppDispatch } from '~/uikit/appStore';
import { bottomSheetManager } from '~/uikit/sheet/bottomSheetManager';
import { swipeableManager } from '../rows/swipeableManager';
import { ItemBottomSheet } from './ItemBottomSheet';
import { itemMenuContext, menuPositions } from './menuRows';

/** How a menu was asked for. */
type Opener = 'button' | 'item';

/** The menu of an item, for its row. Nothing is read before it opens. */
export function useItemMenu(): { open(item: DisplayItem, opener?: Opener): void } {
  const dispatch = useAppDispatch();
  return useMemo(() => ({ open: (item, opener = 'button') => dispatch(openers[opener](item)) }), [dispatch]);
}

const openers: Record<Opener, (item: DisplayItem) => AppThunk> = {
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

type Return = { negativeFeedbackSelected?: boolean; tapToBringUpBottomSheet?: boolean };

/** Also the way back from the sheets that the menu leads to. */
export const openUpItemMenuBottomSheet =
  (item: DisplayItem, { negativeFeedbackSelected = false, tapToBringUpBottomSheet = false }: Return = {}): AppThunk =>
  (dispatch, getState) => {
    Keyboard.dismiss();
    const shown = shownItemSelector(getState(), item) ?? item;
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
