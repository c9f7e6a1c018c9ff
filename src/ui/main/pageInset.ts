import { PixelRatio, useWindowDimensions } from 'react-native';

/**
 * The list's title stands at a share of the window's width, the rows below it at this distance from their own edge. On a
 * tablet the list, and what is aligned with it, is inset by the difference on both sides.
 */
const rowEdge = 18;
export const titleEdge = 0.0466;

export const pageInsetOf = (windowWidth: number): number =>
  Math.max(0, PixelRatio.roundToNearestPixel(titleEdge * windowWidth - rowEdge));

export const usePageInset = (): number => pageInsetOf(useWindowDimensions().width);
