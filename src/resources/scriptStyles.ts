import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { currentLocale, currentTheme } from './current';
import { derived } from './derived';

/**
 * The chain's faces hold Latin letters alone: for these languages the system steps in with a face of its own. Indian letters
 * stand above and below the line, where heights made for Latin ones would cut them off.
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

/** How much larger texts seem than English ones of the same size, by their higher lines. */
export const scriptScale = (): number => ((currentLineHeightFactor() ?? 1) > 1 ? 1.1 : 1);

/** The same style, for the script that the customer reads. */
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

/** A face is chosen by its name. The one that steps in has to be told the weight. */
function weightOf(fontFamily: string): TextStyle['fontWeight'] {
  const { fontFamilyBold, fontFamilyMedium } = currentTheme();
  if (fontFamily === fontFamilyBold) return '700';
  return fontFamily === fontFamilyMedium ? '500' : '400';
}
