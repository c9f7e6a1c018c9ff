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

/** The platform's types know only what phones have. */
const inBrowsers = (style: object) => Object.assign<TextStyle, object>({}, style);

const styles = StyleSheet.create({
  // As on phones, a text begins where the page does, whatever script it is in.
  left: { textAlign: 'left' },
  right: { textAlign: 'right' },
  // As there, a word that is longer than its place is broken, and pushes nothing away.
  text: inBrowsers({ wordWrap: 'anywhere' }),
  // Some scripts have letters that reach beyond the end of their line. Only what is too long is to be cut off.
  // Without `minWidth`, browsers don't shrink a long line, and it pushes its neighbors away.
  line: inBrowsers({ minWidth: 0, overflow: 'clip', overflowClipMargin: '0.3em' }),
  lines: inBrowsers({ overflowX: 'visible', overflowY: 'clip' }),
});
