import { Keyboard } from 'react-native';
import type { AppThunk } from '~/actions/thunk';
import { EVENT } from '~/state/metrics/events';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import { ListMenu } from './ListMenu';
import { menuPositions, menuRowsSelector } from './menuRows';
import { SortListByBottomSheet } from './SortListByBottomSheet';

/** Opens the list menu. */
export const enableBottomSheet =
  (): AppThunk =>
  (dispatch, getState, { metrics, applicationContext }) => {
    Keyboard.dismiss();
    metrics.startLogQuarn(EVENT.CLICK_TOGGLE_BOTTOM_SHEET).recordEvent();
    const rows = menuRowsSelector(getState(), applicationContext.getAppBuildHelper().isMobileBetaBuild());
    bottomSheetManager.renderBottomSheet(
      <ListMenu rows={rows} onPressSortListBy={() => dispatch(openSortListBySheet())} />,
      { ingressType: 'listMenu', ...menuPositions(rows.length) },
    );
  };

const openSortListBySheet =
  (): AppThunk =>
  (dispatch, _, { metrics }) => {
    metrics.startLogQuarn(EVENT.CLICK_SORT_LIST_BY).recordEvent();
    const back = () => dispatch(enableBottomSheet());
    const position = { initialPosition: 0.5, finalPosition: 0.5 };
    bottomSheetManager.renderBottomSheet(<SortListByBottomSheet onPressBack={back} />, position);
  };
