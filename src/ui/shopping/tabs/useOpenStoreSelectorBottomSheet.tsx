import { useCallback } from 'react';
import { Dimensions } from 'react-native';
import { fetchStoresList } from '~/actions/stores/findStores';
import { tabScope } from '~/actions/stores/storeScope';
import { useAppDispatch } from '~/ui/kit/appStore';
import { GenericBottomSheetList } from '~/ui/kit/rows/GenericBottomSheetList';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { POSITION_WITH_KEYBOARD, resizeBottomSheetTo } from '../storeSelector/openStoreSelector';
import { TabCXStoreSelectorFrame } from './TabCXStoreSelectorFrame';

/** Returns a function that opens the store selector of a shopping tab. */
export function useOpenStoreSelectorBottomSheet(brandId: string): () => void {
  const dispatch = useAppDispatch();
  return useCallback(() => {
    // On narrow phones its texts need more lines.
    const initialPosition = Dimensions.get('window').width <= 320 ? 0.8 : 0.7;
    bottomSheetManager.renderBottomSheet(<StoreSelectorSheet brandId={brandId} position={initialPosition} />, {
      ingressType: 'tabCx',
      initialPosition,
      dismissButtonText: 'DONE',
      onOpen: () => void dispatch(fetchStoresList(false, tabScope(brandId))).catch(() => undefined),
    });
  }, [dispatch, brandId]);
}

type Props = Partial<SheetContentProps> & { brandId: string; position: number };

const StoreSelectorSheet = ({ brandId, position, close, ...sheet }: Props) => (
  <GenericBottomSheetList
    {...sheet}
    lists={[
      <TabCXStoreSelectorFrame
        key={brandId}
        brandId={brandId}
        close={close}
        onPostalCodeKeyboardShowsUp={resizeBottomSheetTo(POSITION_WITH_KEYBOARD)}
        onPostalCodeKeyboardDismissed={resizeBottomSheetTo(position)}
      />,
    ]}
  />
);
