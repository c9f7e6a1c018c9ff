import { memo } from 'react';
import { type StyleProp, type TextStyle, TouchableHighlight, type TouchableHighlightProps, View } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { currentTheme } from '~/resources/current';
import { themed } from '~/resources/themed';
import { useIntendedPress } from '../intendedTaps';
import { bottomSheetStyles, LIST_ROW_HEIGHT, LIST_ROW_PADDING_TOP } from '../sheet/bottomSheetStyles';
import { Text } from '../text/Text';

type Props = Pick<TouchableHighlightProps, 'accessibilityLabel' | 'disabled' | 'testID'> & {
  title: string;
  /** Small text after the title. */
  titleFormatted?: string;
  /** Shown at the end of the row. */
  value?: string;
  textStyle?: StyleProp<TextStyle>;
  onPress?: () => void;
  /** Whether the action can't be undone. */
  isFinal?: boolean;
};

export const GenericBottomSheetRow = memo(function GenericBottomSheetRow({
  title,
  titleFormatted,
  value,
  textStyle,
  onPress,
  isFinal,
  ...touchable
}: Props) {
  const { bottomSheetRowText, bottomSheetRowDetailText } = bottomSheetStyles();
  const text = [bottomSheetRowText, styles().text, textStyle];
  const labelParts = [title, titleFormatted, value, getLocalizedConstants().ACCESSIBILITY_BUTTON];
  return (
    <TouchableHighlight
      style={styles().row}
      underlayColor={currentTheme().bottomSheetUnderlayColor}
      accessibilityRole="button"
      accessibilityLabel={labelParts.filter(Boolean).join('. ')}
      {...useIntendedPress(() => !touchable.disabled && onPress?.(), { isFinal })}
      {...touchable}
    >
      <View style={styles().texts}>
        <Text style={[text, styles().title]}>
          {title} {titleFormatted && <Text style={bottomSheetRowDetailText}>{titleFormatted}</Text>}
        </Text>
        {value && <Text style={text}>{value}</Text>}
      </View>
    </TouchableHighlight>
  );
});

const styles = themed((theme) => ({
  row: { borderBottomWidth: 0.5, borderBottomColor: theme.secondaryBorderColor },
  texts: { flexDirection: 'row', justifyContent: 'space-between' },
  title: { flexShrink: 1 },
  text: { minHeight: LIST_ROW_HEIGHT, paddingVertical: LIST_ROW_PADDING_TOP, color: theme.primaryItemColor },
}));
