import { View } from 'react-native';
import type { DisplayItem } from '~/lists/displayItem';
import { ITEM_NAME_AND_NOTE_MAX_LEN } from '~/lists/items';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { startEdit } from '~/state/appState';
import { useAppDispatch } from '~/ui/kit/appStore';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import { BS_FINAL_POSITION } from '~/ui/kit/sheet/sheetRules';
import { BoxedField } from '~/ui/kit/text/BoxedField';
import { Text } from '~/ui/kit/text/Text';
import { useNote } from './useNote';

/** Share of the window's height at which the keyboard doesn't cover the field. */
const BOTTOMSHEET_HEIGHT_WITH_KEYBOARD = 0.8;

/** `bottomSheetInitialPosition` is the position that the menu requested. It can exceed the maximum. */
type Props = { listItem: DisplayItem; bottomSheetInitialPosition: number };

export function NoteBottomSheetRow({ listItem, bottomSheetInitialPosition }: Props) {
  const dispatch = useAppDispatch();
  const { text, type, save } = useNote(listItem);
  const { NSL_NOTE_TITLE, NSL_NOTE_PLACEHOLDER } = getLocalizedConstants();
  const resize = (position: number) => void bottomSheetManager.resizeBottomSheet(Math.min(position, BS_FINAL_POSITION));
  return (
    <View style={styles().row}>
      <Text style={styles().title}>{NSL_NOTE_TITLE}</Text>
      <BoxedField
        value={text}
        accessibilityLabel={text || NSL_NOTE_PLACEHOLDER}
        placeholder={NSL_NOTE_PLACEHOLDER}
        maxLength={ITEM_NAME_AND_NOTE_MAX_LEN}
        onChangeText={type}
        onFocus={() => {
          resize(Math.max(BOTTOMSHEET_HEIGHT_WITH_KEYBOARD, bottomSheetInitialPosition));
          dispatch(startEdit());
        }}
        onBlur={() => {
          resize(bottomSheetInitialPosition);
          save();
        }}
      />
    </View>
  );
}

const styles = themed((theme) => ({
  row: {
    gap: 9,
    paddingHorizontal: 21,
    paddingVertical: 16,
    borderBottomWidth: 0.5,
    borderBottomColor: theme.secondaryBorderColor,
  },
  title: { fontSize: 16, lineHeight: 20 },
}));
