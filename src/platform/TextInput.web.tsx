import type { Ref } from 'react';
import { TextInput as PlainTextInput, type TextInputProps } from 'react-native';
import { useScaledStyle } from './textScale.web';

type Props = TextInputProps & { ref?: Ref<PlainTextInput> };

export function TextInput({ allowFontScaling, maxFontSizeMultiplier, selectionColor, style, ...others }: Props) {
  const scaled = useScaledStyle(style, { allowFontScaling, maxFontSizeMultiplier });
  const caret = { outlineWidth: 0, outlineStyle: 'solid' as const, caretColor: selectionColor };
  return <PlainTextInput {...others} {...keepClickInside} style={[scaled, caret]} />;
}

/** As on phones, a tap in a field doesn't also tap the view around it. */
const keepClickInside = { onClick: (event: { stopPropagation(): void }) => event.stopPropagation() };
