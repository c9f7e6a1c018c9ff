import type { Ref } from 'react';
import { TextInput as PlainTextInput, type TextInputProps } from 'react-native';
import { useScaledStyle } from './textScale.web';

type Props = TextInputProps & { ref?: Ref<PlainTextInput> };

export function TextInput({ allowFontScaling, maxFontSizeMultiplier, selectionColor, style, ...others }: Props) {
  const scaled = useScaledStyle(style, { allowFontScaling, maxFontSizeMultiplier });
  const caret = { outlineWidth: 0, outlineStyle: 'solid' as const, caretColor: selectionColor };
  return <PlainTextInput {...others} {...ownPress} style={[scaled, caret]} />;
}

/** On phones, a press in a field is never a press on what lies around it. */
const ownPress = { onClick: (event: { stopPropagation(): void }) => event.stopPropagation() };
