import { Platform } from 'react-native';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { openStoreSheet, storeSheetOptions } from '~/stores/openStoreSheet';
import { GenericBottomSheetList } from '~/uikit/rows/GenericBottomSheetList';
import { bottomSheetManager } from '~/uikit/sheet/bottomSheetManager';
import type { SheetContentProps } from '~/uikit/sheet/sheetOptions';
import { StoreSelectorFrame } from './StoreSelectorFrame';

/** With the keys of the postal code below it, the sheet needs so much of the window. */
export const TYPING_POSITION = 0.72;

/** Android moves its windows up by itself. */
export const resizeBottomSheetTo = (position: number) => () =>
  void (Platform.OS === 'ios' && bottomSheetManager.resizeBottomSheet(position));

/** Where the app has no selector, the sheet offers stores alone. */
export const openStoreSelector =
  (isSearching: boolean): AppThunk =>
  (dispatch, getState) => {
    if (!featureStore().isStoreSelectorEnabledSelector(getState())) return dispatch(openStoreSheet(isSearching));
    const options = dispatch(storeSheetOptions(isSearching));
    bottomSheetManager.renderBottomSheet(<StoreSelectorSheet position={options.initialPosition} />, options);
  };

const StoreSelectorSheet = ({ close, position, ...sheet }: Partial<SheetContentProps> & { position: number }) => (
  <GenericBottomSheetList
    {...sheet}
    lists={[
      <StoreSelectorFrame
        key="INGRESS_STORE_SELECTOR"
        close={close}
        onPostalCodeKeyboardShowsUp={resizeBottomSheetTo(TYPING_POSITION)}
        onPostalCodeKeyboardDismissed={resizeBottomSheetTo(position)}
      />,
    ]}
  />
);
