import { Text as PlainText, type TextProps } from 'react-native';
import { useScaledStyle } from './textScale.web';

export const Text = ({ allowFontScaling, maxFontSizeMultiplier, style, ...others }: TextProps) => (
  <PlainText {...others} style={useScaledStyle(style, { allowFontScaling, maxFontSizeMultiplier })} />
);
