import type { StyleSheet, TextStyle } from 'react-native';
import { currentLocale } from './current';
import type { Theme } from './themes';

/**
 * The chain's faces hold Latin letters alone: for these languages the system steps in with a face of its own. Indian letters
 * stand above and below the line, where heights made for Latin ones would cut them off.
 */
const lineGrowth: Readonly<Record<string, number>> = {
  bn: 1.3,
  hi: 1.3,
  ja: 1,
  kn: 1.3,
  ml: 1.3,
  mr: 1.3,
  ta: 1.3,
  te: 1.3,
};

/** The same styles, for the script that the customer reads. */
export function inScript<T extends StyleSheet.NamedStyles<T>>(styles: T, theme: Theme): T {
  const [language = ''] = currentLocale().split('_');
  const growth = lineGrowth[language];
  if (growth === undefined) return styles;

  // A face is chosen by its name. The one that steps in has to be told the weight.
  const weights: Readonly<Record<string, TextStyle['fontWeight']>> = {
    [theme.fontFamilyBold]: '700',
    [theme.fontFamilyMedium]: '500',
  };
  const adapt = (style: TextStyle): TextStyle => {
    const { fontFamily, lineHeight } = style;
    const fontWeight = fontFamily === undefined ? undefined : weights[fontFamily];
    return {
      ...style,
      ...(fontWeight && { fontWeight }),
      ...(lineHeight && { lineHeight: Math.round(lineHeight * growth) }),
    };
  };
  return Object.fromEntries(Object.entries<TextStyle>(styles).map(([name, style]) => [name, adapt(style)])) as T;
}
