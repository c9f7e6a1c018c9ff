import { Platform } from 'react-native';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { GenericBottomSheetList } from '~/ui/kit/rows/GenericBottomSheetList';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { openStoreSheet, storeSheetOptions } from '~/ui/stores/openStoreSheet';
import { StoreSelectorFrame } from './StoreSelectorFrame';

/** Keeps the postal-code field above the keyboard of an iPhone. */
export const POSITION_WITH_KEYBOARD = 0.72;

/** Only for iOS: on Android, `ModalLayer` keeps the sheet above the keyboard. */
export const resizeBottomSheetTo = (position: number) => () =>
  void (Platform.OS === 'ios' && bottomSheetManager.resizeBottomSheet(position));

/** Opens the store selector, or a sheet with only stores if the app has no selector. */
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
        onPostalCodeKeyboardShowsUp={resizeBottomSheetTo(POSITION_WITH_KEYBOARD)}
        onPostalCodeKeyboardDismissed={resizeBottomSheetTo(position)}
      />,
    ]}
  />
);
