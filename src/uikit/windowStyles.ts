import { PixelRatio, StyleSheet } from 'react-native';
import { currentTheme } from '~/resources/current';
import type { Theme } from '~/resources/themes';

type Window = { readonly width: number; readonly height: number };

/** Points for a share of the window: whole device pixels, or hairlines vanish. */
type WindowShares = { ofWidth(share: number): number; ofHeight(share: number): number };

/**
 * Like `themed`, for what grows with the window. It follows a window that is turned or divided:
 *
 *     const sized = windowStyles((theme, { ofWidth }) => ({ title: { paddingStart: ofWidth(0.0466) } }));
 *     const Title = () => <Text style={sized(useWindowDimensions()).title} />;
 */
export function windowStyles<T extends StyleSheet.NamedStyles<T>>(
  build: (theme: Theme, window: WindowShares) => T & StyleSheet.NamedStyles<T>,
): (window: Window) => T {
  let kept: (Window & { theme: Theme; styles: T }) | undefined;
  return ({ width, height }) => {
    const theme = currentTheme();
    if (!kept || kept.theme !== theme || kept.width !== width || kept.height !== height) {
      const ofWidth = (share: number) => PixelRatio.roundToNearestPixel(share * width);
      const ofHeight = (share: number) => PixelRatio.roundToNearestPixel(share * height);
      kept = { theme, width, height, styles: StyleSheet.create(build(theme, { ofWidth, ofHeight })) };
    }
    return kept.styles;
  };
}
