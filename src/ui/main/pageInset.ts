import { PixelRatio, useWindowDimensions } from 'react-native';

export const titleEdge = 0.0466;
const rowEdge = 18;
const MIN_WIDE_WINDOW_WIDTH = 600;

/**
 * The list's title stands at a share of the window's width, the rows below it at a fixed distance from their own edge. In a
 * wide window the list, and what is aligned with it, is inset by the difference on both sides. On phones that would be two
 * points at most, by which the bars of sections would miss the edge.
 */
export function usePageInset(): number {
  const { width } = useWindowDimensions();
  return width < MIN_WIDE_WINDOW_WIDTH ? 0 : PixelRatio.roundToNearestPixel(titleEdge * width - rowEdge);
}
