import { type ReactNode, useEffect, useRef } from 'react';
import { type KeyboardTypeOptions, Platform, type StyleProp, type TextStyle } from 'react-native';
import { onKeyboardToggle } from '~/platform/keyboard';
import { isWithin, systemClock } from '~/platform/time';
import { whenWindowHasFocus } from '~/platform/windowFocus';
import { afterTap } from '~/ui/kit/crossPlatform/afterTap';
import { useIsTabOpen } from '~/ui/kit/tabContext';
import { useReportOpenField } from '~/ui/kit/text/openFields';
import { Text } from '~/ui/kit/text/Text';
import { TextField, type TextFieldRef } from '~/ui/kit/text/TextField';
import { useLatest } from '~/ui/kit/useLatest';
import { useTimer } from '~/ui/kit/useTimer';
import { itemEditing, useEdit } from './editing';

type Props = {
  /** Identifies the edit in `itemEditing`. */
  editKey: string;
  text: string;
  /** The field's accessibility label. */
  label: string;
  style?: StyleProp<TextStyle>;
  /** Applied to the field, not to the plain text. */
  fieldStyle?: StyleProp<TextStyle>;
  maxLength: number;
  keyboardType?: KeyboardTypeOptions;
  /** Selects the text when the field opens, so that typing replaces it. */
  shouldSelectText?: boolean;
  /** Called with the trimmed text, which the row shows until the promise settles. */
  save: (text: string) => Promise<unknown>;
  testID: string;
};

/** A text of an item that turns into a field while it is edited. */
export function EditableTitle(props: Props): ReactNode {
  const edit = useEdit(props.editKey);
  // Several tabs can show the same list: only the open one gets the field.
  const isTabOpen = useIsTabOpen();
  if (isTabOpen && edit?.isSaving === false) return <Field {...props} value={edit.text} />;
  return <Text style={props.style}>{edit?.text || props.text}</Text>;
}

/** Lets the row stop moving before the keyboard opens. */
const FOCUS_DELAY_MS = 150;
/** The keyboard of the previous field can report its closing this long after the next field has got the focus. */
const LATE_KEYBOARD_EVENT_MS = 500;

function Field({
  editKey,
  text: previousText,
  value,
  label,
  style,
  fieldStyle,
  maxLength,
  keyboardType,
  shouldSelectText = false,
  save,
  testID,
}: Props & { value: string }) {
  const input = useRef<TextFieldRef>(null);
  const timer = useTimer();
  const latestSave = useLatest(save);
  useReportOpenField();
  useEffect(() => {
    let cancelFocus = () => {};
    timer.start(() => {
      cancelFocus = whenWindowHasFocus(() => input.current?.focus());
    }, FOCUS_DELAY_MS);
    return () => cancelFocus();
  }, [timer]);
  const focusedAt = useRef(0);
  // Android's back button closes the keyboard but leaves the focus in the field: without a blur, the edit isn't saved.
  // iPads also report a closed keyboard if it starts to float, while the customer goes on typing.
  useEffect(() => {
    if (Platform.OS !== 'android') return;
    return onKeyboardToggle((isShown) => {
      if (!isShown && !isWithin(LATE_KEYBOARD_EVENT_MS, focusedAt.current)) input.current?.blur();
    });
  }, []);
  useEffect(
    () => itemEditing.attachField(editKey, () => itemEditing.end(editKey, latestSave.current)),
    [editKey, latestSave],
  );
  const end = () => itemEditing.end(editKey, save);
  return (
    <TextField
      ref={input}
      style={[style, fieldStyle]}
      testID={testID}
      value={value}
      placeholder=" "
      maxLength={maxLength}
      keyboardType={keyboardType}
      // Only until the customer types: Android selects the text again when the field's layout changes. Needs `focus()`:
      // iPhones select nothing with `autoFocus`.
      selectTextOnFocus={shouldSelectText && value === previousText}
      autoCorrect
      accessibilityLabel={label}
      onChangeText={(text) => itemEditing.change(editKey, text)}
      onFocus={() => {
        focusedAt.current = systemClock.now();
      }}
      onSubmitEditing={end}
      onBlur={() => afterTap(end)}
    />
  );
}
