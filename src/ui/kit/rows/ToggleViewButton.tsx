import { memo } from 'react';
import { TouchableOpacity, View } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { ImageIcon } from '../ImageIcon';
import { LIST_ROW_HEIGHT } from '../sheet/bottomSheetStyles';
import type { SheetContentProps } from '../sheet/sheetOptions';
import { Text } from '../text/Text';

type Props = Partial<Pick<SheetContentProps, 'close'>> & { isGroupByCategories: boolean; onToggleView: () => void };

/** A sheet's row that toggles grouping by category and closes the sheet. */
export const ToggleViewButton = memo(function ToggleViewButton({ isGroupByCategories, onToggleView, close }: Props) {
  const state = isGroupByCategories ? 'Enabled' : 'Disabled';
  // Make screen readers pause, so that the state doesn't sound like part of the name.
  const pause = `\n${' '.repeat(30)}`;
  return (
    <View style={styles().row}>
      <TouchableOpacity
        style={styles().touchArea}
        activeOpacity={0.8}
        accessibilityRole="button"
        accessibilityLabel={`${getLocalizedConstants().GROUP_BY_CATEGORIES}. ${pause}${state}. Tap to toggle.`}
        onPress={() => {
          onToggleView();
          void close?.();
        }}
      >
        <Text style={styles().label}>Group by Categories</Text>
        <ImageIcon image={isGroupByCategories ? 'TOGGLE_BUTTON_ON' : 'TOGGLE_BUTTON_OFF'} />
      </TouchableOpacity>
    </View>
  );
});

const styles = themed((theme) => ({
  // Overlap the line below the sheet's title.
  row: { marginTop: -1, borderTopWidth: 0.5, borderBottomWidth: 0.5, borderColor: theme.secondaryBorderColor },
  touchArea: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: LIST_ROW_HEIGHT,
    paddingVertical: 12,
    paddingHorizontal: 17,
  },
  label: {
    flexShrink: 1,
    marginStart: 4,
    color: theme.primaryItemColor,
    fontFamily: theme.fontFamilyRegular,
    fontSize: 16,
    lineHeight: 20,
  },
}));
