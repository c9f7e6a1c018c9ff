import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { DisplayItem } from '~/lists/displayItem';
import { getLocalizedConstants } from '~/resources/constants';
import { corvaneListsSelector } from '~/state/corvaneList';
import { useAppDispatch } from '~/ui/kit/appStore';
import { ProgressIndicator } from '~/ui/kit/ProgressIndicator';
import { GenericBottomSheetList } from '~/ui/kit/rows/GenericBottomSheetList';
import { GenericBottomSheetRow } from '~/ui/kit/rows/GenericBottomSheetRow';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { BackToItemMenuHeader } from './BackToItemMenuHeader';
import { moveToList } from './moveToList';
import { useCloseIfRemoved } from './useCloseIfRemoved';

type Props = Partial<SheetContentProps> & { item: DisplayItem; onRenderItemMenu: () => void };

/** The account's other lists. After a choice, the sheet shows only progress until the item has moved. */
export function MoveToAnotherListBottomSheet({ item, onRenderItemMenu, close, ...sheet }: Props) {
  const dispatch = useAppDispatch();
  useCloseIfRemoved(item, close);
  const lists = useSelector(corvaneListsSelector);
  const [isMoving, setIsMoving] = useState(false);
  const { MOVE_TO_ANOTHER_LIST, MOVING_ITEM } = getLocalizedConstants();
  if (isMoving)
    return (
      <View style={styles.moving}>
        <ProgressIndicator message={MOVING_ITEM} />
      </View>
    );
  return (
    <GenericBottomSheetList
      {...sheet}
      titleElement={<BackToItemMenuHeader message={MOVE_TO_ANOTHER_LIST} onPress={() => onRenderItemMenu()} />}
      lists={lists.map((list) => (
        <GenericBottomSheetRow
          key={list.listId}
          title={list.listName}
          onPress={() => {
            setIsMoving(true);
            dispatch(moveToList(item, list, close)).catch(() => undefined);
          }}
        />
      ))}
    />
  );
}

const styles = StyleSheet.create({ moving: { height: 200, justifyContent: 'center' } });
