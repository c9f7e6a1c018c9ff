import type { Ref } from 'react';
import { TextInput as PlainTextInput, type TextInputProps } from 'react-native';
import { useScaledStyle } from './textScale.web';

export function TextInput({
  allowFontScaling,
  maxFontSizeMultiplier,
  style,
  ...others
}: TextInputProps & { ref?: Ref<PlainTextInput> }) {
  return <PlainTextInput {...others} style={useScaledStyle(style, { allowFontScaling, maxFontSizeMultiplier })} />;
}
