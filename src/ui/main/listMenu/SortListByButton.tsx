import { TouchableOpacity, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { sortPreferenceIdSelector } from '~/state/preference';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { bottomSheetStyles } from '~/ui/kit/sheet/bottomSheetStyles';
import { Text } from '~/ui/kit/text/Text';
import { chosenSortOrder } from './sortOrders';

/** The menu's row for the sort order. Shows the current one. */
export function SortListByButton({ onPress }: { onPress: () => void }) {
  const texts = getLocalizedConstants();
  const order = chosenSortOrder(useSelector(sortPreferenceIdSelector));
  const chosen = order ? texts[order] : '';
  // Screen readers pause at the blanks.
  const pause = `\n${' '.repeat(8)}`;
  const spoken = `${texts.SORT_LIST_BY_ACCESSIBLE_CURRENT_SELECTION}: ${pause}${chosen}`;
  const { bottomSheetRow, bottomSheetRowText } = bottomSheetStyles();
  return (
    <TouchableOpacity
      style={[bottomSheetRow, styles().row]}
      accessibilityRole="button"
      accessibilityLabel={`${texts.SORT_LIST_BY}. ${pause}${spoken}. ${texts.SORT_LIST_BY_ACCESSIBLE_BUTTON}`}
      onPress={onPress}
    >
      <View style={styles().texts}>
        <Text style={[bottomSheetRowText, styles().text]}>{texts.SORT_LIST_BY}</Text>
        <Text style={[bottomSheetRowText, styles().text]}>{chosen}</Text>
      </View>
      <ImageIcon image="CARET_RIGHT" />
    </TouchableOpacity>
  );
}

const styles = themed((theme) => ({
  row: { paddingEnd: 17 },
  texts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
  text: { color: theme.primaryItemColor },
}));
