import { PixelRatio, StyleSheet } from 'react-native';
import { currentTheme } from '~/resources/current';
import type { Theme } from '~/resources/themes';

type Window = { readonly width: number; readonly height: number };

/** Convert a fraction of the window to points, rounded to whole device pixels: otherwise hairlines could vanish. */
type WindowFractions = { ofWidth(fraction: number): number; ofHeight(fraction: number): number };

/**
 * Like `themed`, for styles that depend on the window's size. Follows rotation and split screen:
 *
 *     const sized = windowStyles((theme, { ofWidth }) => ({ title: { paddingStart: ofWidth(0.0466) } }));
 *     const Title = () => <Text style={sized(useWindowDimensions()).title} />;
 */
export function windowStyles<T extends StyleSheet.NamedStyles<T>>(
  build: (theme: Theme, window: WindowFractions) => T & StyleSheet.NamedStyles<T>,
): (window: Window) => T {
  let cached: (Window & { theme: Theme; styles: T }) | undefined;
  return ({ width, height }) => {
    const theme = currentTheme();
    if (!cached || cached.theme !== theme || cached.width !== width || cached.height !== height) {
      const ofWidth = (fraction: number) => PixelRatio.roundToNearestPixel(fraction * width);
      const ofHeight = (fraction: number) => PixelRatio.roundToNearestPixel(fraction * height);
      cached = { theme, width, height, styles: StyleSheet.create(build(theme, { ofWidth, ofHeight })) };
    }
    return cached.styles;
  };
}
