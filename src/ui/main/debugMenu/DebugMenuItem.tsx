import { Pressable } from 'react-native';
import { currentTheme } from '~/resources/current';
import { themed } from '~/resources/themed';
import { Text } from '~/ui/kit/text/Text';
import { TextField } from '~/ui/kit/text/TextField';

type Props = {
  text: string;
  onPress?: (() => void) | undefined;
  placeholder?: string;
  /** If set, the row has a text field. */
  onChangeText?: (text: string) => void;
};

export const DebugMenuItem = ({ text, onPress, placeholder, onChangeText }: Props) => (
  <Pressable style={styles().row} accessible={false} onPress={onPress}>
    <Text style={[styles().text, !onPress && !onChangeText && styles().note]}>{text}</Text>
    {onChangeText && (
      <TextField
        style={styles().field}
        accessibilityLabel={text}
        placeholder={placeholder}
        placeholderTextColor={currentTheme().textInputPlaceholderColor}
        autoCorrect={false}
        onChangeText={onChangeText}
      />
    )}
  </Pressable>
);

const styles = themed((theme) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 46,
    paddingHorizontal: 21,
    borderTopWidth: 2,
    borderTopColor: theme.secondaryBorderColor,
  },
  text: { flex: 1, paddingVertical: 12, color: theme.primaryItemColor, fontSize: 14, lineHeight: 20 },
  note: { color: theme.secondaryTextColor },
  field: { width: 100, minHeight: 36, paddingHorizontal: 6, borderWidth: 1, borderColor: theme.borderColor },
}));
