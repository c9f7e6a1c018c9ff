import { TouchableOpacity } from 'react-native';
import { useSelector } from 'react-redux';
import { onSelectSortPreference } from '~/actions/organize/sorting';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { sortPreferenceIdSelector } from '~/state/preference';
import { useAppDispatch } from '~/ui/kit/appStore';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { GenericBottomSheetList } from '~/ui/kit/rows/GenericBottomSheetList';
import { bottomSheetStyles, LIST_ROW_HEIGHT } from '~/ui/kit/sheet/bottomSheetStyles';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { Text } from '~/ui/kit/text/Text';
import { chosenSortOrder, menuSortOrders } from './sortOrders';

/** The older sort menu. It stays open after a choice, so that the customer sees the list change behind it. */
export function SortListByBottomSheet({
  onPressBack,
  close: _,
  ...sheet
}: Partial<SheetContentProps> & { onPressBack: () => void }) {
  const dispatch = useAppDispatch();
  const texts = getLocalizedConstants();
  const chosen = chosenSortOrder(useSelector(sortPreferenceIdSelector));
  const { bottomSheetHeaderText, bottomSheetRow, bottomSheetRowText } = bottomSheetStyles();
  return (
    <GenericBottomSheetList
      {...sheet}
      titleElement={
        <TouchableOpacity style={styles().title} accessibilityRole="button" onPress={onPressBack}>
          <ImageIcon image="CARET_LEFT" />
          <Text style={[bottomSheetHeaderText, styles().titleText]} role="heading">
            {texts.SORT_LIST_BY}
          </Text>
        </TouchableOpacity>
      }
      lists={menuSortOrders.map((order) => {
        const isChosen = order === chosen;
        const spoken = isChosen ? texts.SORT_LIST_BY_ACCESSIBLE_CHECKED : texts.SORT_LIST_BY_ACCESSIBLE_UNCHECKED;
        return (
          <TouchableOpacity
            key={order}
            style={[bottomSheetRow, styles().row]}
            accessibilityRole="button"
            accessibilityLabel={`${texts[order]}. ${spoken}`}
            onPress={() => dispatch(onSelectSortPreference(order))}
          >
            <ImageIcon image={isChosen ? 'RADIO_BUTTON_ON' : 'RADIO_BUTTON_OFF'} />
            <Text style={[bottomSheetRowText, styles().label]}>{texts[order]}</Text>
          </TouchableOpacity>
        );
      })}
    />
  );
}

const styles = themed((theme) => ({
  title: { flexDirection: 'row', alignItems: 'center', minHeight: LIST_ROW_HEIGHT, paddingStart: 17 },
  titleText: { paddingStart: 8 },
  row: { paddingStart: 17 },
  label: { flexShrink: 1, paddingStart: 12, color: theme.primaryItemColor },
}));
