import { useCallback } from 'react';
import { Dimensions } from 'react-native';
import { tabChoice } from '~/actions/stores/choiceSide';
import { fetchStoresList } from '~/actions/stores/findStores';
import { useAppDispatch } from '~/uikit/appStore';
import { GenericBottomSheetList } from '~/uikit/rows/GenericBottomSheetList';
import { bottomSheetManager } from '~/uikit/sheet/bottomSheetManager';
import type { SheetContentProps } from '~/uikit/sheet/sheetOptions';
import { resizeBottomSheetTo, TYPING_POSITION } from '../selector/openStoreSelector';
import { TabCXStoreSelectorFrame } from './TabCXStoreSelectorFrame';

/** Opens the sheet in which the customer says how and where they shop at the brand of one tab. */
export function useOpenStoreSelectorBottomSheet(brandId: string): () => void {
  const dispatch = useAppDispatch();
  return useCallback(() => {
    // On narrow phones its texts take more lines.
    const initialPosition = Dimensions.get('window').width <= 320 ? 0.8 : 0.7;
    bottomSheetManager.renderBottomSheet(<StoreSelectorSheet brandId={brandId} position={initialPosition} />, {
      ingressType: 'tabCx',
      initialPosition,
      dismissButtonText: 'DONE',
      onOpen: () => void dispatch(fetchStoresList(false, tabChoice(brandId))).catch(() => undefined),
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
        onPostalCodeKeyboardShowsUp={resizeBottomSheetTo(TYPING_POSITION)}
        onPostalCodeKeyboardDismissed={resizeBottomSheetTo(position)}
      />,
    ]}
  />
);
