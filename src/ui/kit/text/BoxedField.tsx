import { type Ref, useId, useState } from 'react';
import {
  InputAccessoryView,
  Platform,
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextInputProps,
  type TextStyle,
  View,
} from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { currentTheme } from '~/resources/current';
import { themed } from '~/resources/themed';
import { AlertText } from './AlertText';
import { Text } from './Text';
import { TextField, type TextFieldRef } from './TextField';

type Props = TextInputProps & {
  ref?: Ref<TextFieldRef>;
  /** Shown below the field. */
  error?: string | undefined;
  errorStyle?: StyleProp<TextStyle>;
};

/** A text field with a border, highlighted while focused. */
export function BoxedField({ error, errorStyle, style, onFocus, onBlur, ...field }: Props) {
  const [isFocused, setIsFocused] = useState(false);
  const barId = useId();
  // The number pad of iPhones has no submit key.
  const needsSubmitBar = Platform.OS === 'ios' && field.keyboardType === 'number-pad';
  return (
    <View>
      <TextField
        placeholderTextColor={currentTheme().textInputPlaceholderColor}
        {...field}
        {...(needsSubmitBar && { inputAccessoryViewID: barId })}
        onFocus={(event) => {
          setIsFocused(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setIsFocused(false);
          onBlur?.(event);
        }}
        style={[styles().box, isFocused && styles().focused, style]}
      />
      {error && <AlertText style={[styles().error, errorStyle]}>{error}</AlertText>}
      {needsSubmitBar && (
        <InputAccessoryView nativeID={barId}>
          <View style={styles().bar}>
            <Pressable
              style={styles().done}
              accessibilityRole="button"
              onPress={() => field.onSubmitEditing?.({ nativeEvent: { text: field.value ?? '' } } as never)}
            >
              <Text style={styles().doneText}>{getLocalizedConstants().DONE}</Text>
            </Pressable>
          </View>
        </InputAccessoryView>
      )}
    </View>
  );
}

const styles = themed((theme) => ({
  box: {
    minHeight: 47,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: '#A6A6A6',
    borderRadius: 3,
    backgroundColor: theme.backgroundColor,
    fontSize: 15,
  },
  focused: { borderColor: '#E77502', boxShadow: '0 0 3px rgba(231, 117, 2, 0.5)' },
  error: { marginTop: 6, color: '#BB2C23', fontSize: 13, lineHeight: 18 },
  bar: {
    alignItems: 'flex-end',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: '#b6bac2',
    backgroundColor: '#d1d4db',
  },
  done: { minWidth: 44, minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 },
  doneText: { color: 'black', fontSize: 16, lineHeight: 20 },
}));
