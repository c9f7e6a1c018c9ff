import type { AppThunk } from '~/actions/thunk';
import { onAddItemViewStateReset } from '~/state/uiState';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import { DismissButtonText } from '~/ui/kit/sheet/sheetOptions';
import { AddItemView } from './AddItemView';

const BOTTOM_SHEET_INITIAL_POSITION = 0.75;

/** Opens the add-item view in the bottom sheet. Dragging doesn't close it: the customer scrolls the lists in it. */
export const renderAddItemView =
  (onClosed?: () => void): AppThunk =>
  (dispatch) =>
    bottomSheetManager.renderBottomSheet(<AddItemView />, {
      initialPosition: BOTTOM_SHEET_INITIAL_POSITION,
      finalPosition: BOTTOM_SHEET_INITIAL_POSITION,
      dismissButtonText: DismissButtonText.CLOSE,
      disablePanToClose: true,
      onClose() {
        dispatch(onAddItemViewStateReset());
        onClosed?.();
      },
    });
