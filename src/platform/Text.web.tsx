import { Text as PlainText, StyleSheet, type TextProps } from 'react-native';
import { useScaledStyle } from './textScale.web';

export const Text = ({ allowFontScaling, maxFontSizeMultiplier, style, ...others }: TextProps) => (
  <PlainText
    {...others}
    style={[
      document.dir === 'rtl' ? styles.right : styles.left,
      useScaledStyle(style, { allowFontScaling, maxFontSizeMultiplier }),
    ]}
  />
);

// As on phones, a text begins where the page does, whatever script it is in.
const styles = StyleSheet.create({ left: { textAlign: 'left' }, right: { textAlign: 'right' } });
