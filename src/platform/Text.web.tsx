import { Text as PlainText, StyleSheet, type TextProps, type TextStyle } from 'react-native';
import { useScaledStyle } from './textScale.web';

export const Text = ({ allowFontScaling, maxFontSizeMultiplier, style, numberOfLines = 0, ...others }: TextProps) => (
  <PlainText
    {...others}
    numberOfLines={numberOfLines}
    style={[
      document.dir === 'rtl' ? styles.right : styles.left,
      styles.text,
      numberOfLines === 1 && styles.line,
      numberOfLines > 1 && styles.lines,
      useScaledStyle(style, { allowFontScaling, maxFontSizeMultiplier }),
    ]}
  />
);

/** Allows styles that only browsers support, which React Native's types reject. */
const inBrowsers = (style: object) => Object.assign<TextStyle, object>({}, style);

const styles = StyleSheet.create({
  // As on phones, the page's direction aligns all text, in any script.
  left: { textAlign: 'left' },
  right: { textAlign: 'right' },
  // As on phones, a word that is too long for its line breaks, instead of pushing its neighbors away.
  text: inBrowsers({ wordWrap: 'anywhere' }),
  // Some scripts have letters that reach beyond the end of their line. Clip only text that is really too long.
  // Without `minWidth`, browsers don't shrink a long line, and it pushes its neighbors away.
  line: inBrowsers({ minWidth: 0, overflow: 'clip', overflowClipMargin: '0.3em' }),
  lines: inBrowsers({ overflowX: 'visible', overflowY: 'clip' }),
});
