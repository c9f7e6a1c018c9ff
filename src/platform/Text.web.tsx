import { Text as PlainText, StyleSheet, type TextProps, type TextStyle } from 'react-native';
import { useScaledStyle } from './textScale.web';

export const Text = ({ allowFontScaling, maxFontSizeMultiplier, style, numberOfLines, ...others }: TextProps) => (
  <PlainText
    {...others}
    numberOfLines={numberOfLines}
    style={[
      document.dir === 'rtl' ? styles.right : styles.left,
      styles.text,
      numberOfLines === 1 ? styles.line : numberOfLines && styles.lines,
      useScaledStyle(style, { allowFontScaling, maxFontSizeMultiplier }),
    ]}
  />
);

const styles = StyleSheet.create({
  // As on phones, a text begins where the page does, whatever script it is in.
  left: { textAlign: 'left' },
  right: { textAlign: 'right' },
  // As there, a word that is longer than its place is broken, and pushes nothing away.
  text: { wordWrap: 'anywhere' },
  // Some letters reach beyond their last line, and would be cut off with what is too long.
  line: { overflow: 'clip', overflowClipMargin: '0.3em' },
  lines: { overflowX: 'visible', overflowY: 'clip' },
} as object) as Record<'left' | 'right' | 'text' | 'line' | 'lines', TextStyle>;
