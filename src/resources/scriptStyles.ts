import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { currentLocale, currentTheme } from './current';
import { derived } from './derived';

/**
 * The languages whose letters the chain's fonts lack: the system uses a fallback font. Indian scripts need higher
 * lines, or their letters are cut off.
 */
const lineHeightFactors: Readonly<Record<string, number>> = {
  bn: 1.3,
  hi: 1.3,
  ja: 1,
  kn: 1.3,
  ml: 1.3,
  mr: 1.3,
  ta: 1.3,
  te: 1.3,
};

const currentLineHeightFactor = derived(currentLocale, (locale) => lineHeightFactors[locale.slice(0, 2)]);

/** How much larger layouts must assume text to be than English text of the same size, because of its higher lines. */
export const scriptScale = (): number => ((currentLineHeightFactor() ?? 1) > 1 ? 1.1 : 1);

/** Adapts font weight and line height to the script of the customer's language. */
export function adaptStyleToScript(style: StyleProp<TextStyle>): StyleProp<TextStyle> {
  const factor = currentLineHeightFactor();
  if (factor === undefined) return style;
  const { fontFamily, lineHeight } = StyleSheet.flatten(style) ?? {};
  return [
    style,
    fontFamily !== undefined && { fontWeight: weightOf(fontFamily) },
    lineHeight !== undefined && { lineHeight: Math.round(lineHeight * factor) },
  ];
}

/** The chain's fonts carry their weight in the name. The fallback font needs it as a style. */
function weightOf(fontFamily: string): TextStyle['fontWeight'] {
  const { fontFamilyBold, fontFamilyMedium } = currentTheme();
  if (fontFamily === fontFamilyBold) return '700';
  return fontFamily === fontFamilyMedium ? '500' : '400';
}
