import { Text as PlainText, StyleSheet, type TextProps } from 'react-native';
import { useTextScale } from './textScale.web';

/** Does in a browser what phones do by themselves: texts follow the chosen size, as far as their properties allow. */
export function Text({ allowFontScaling = true, maxFontSizeMultiplier, style, ...others }: TextProps) {
  const chosen = useTextScale();
  const scale = allowFontScaling ? Math.min(chosen, maxFontSizeMultiplier || Number.POSITIVE_INFINITY) : 1;
  if (scale === 1) return <PlainText style={style} {...others} />;
  const { fontSize, lineHeight } = StyleSheet.flatten(style) ?? {};
  const scaled = {
    ...(fontSize !== undefined && { fontSize: fontSize * scale }),
    ...(lineHeight !== undefined && { lineHeight: lineHeight * scale }),
  };
  return <PlainText style={[style, scaled]} {...others} />;
}
