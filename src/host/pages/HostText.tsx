import { StyleSheet, type TextProps } from 'react-native';
import { Text } from '~/platform/Text';
import { FONTS } from './brandStyles';

export function HostText({ style, ...others }: TextProps) {
  return <Text maxFontSizeMultiplier={2} {...others} style={[styles.text, style]} />;
}

const styles = StyleSheet.create({ text: { fontFamily: FONTS.CIRCULAR_STD_BOOK } });
