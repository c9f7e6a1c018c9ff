import { PixelRatio, useWindowDimensions } from 'react-native';

export const titleEdge = 0.0466;
const rowEdge = 18;
const MIN_WIDE_WINDOW_WIDTH = 600;

/**
 * Aligns the list with its title in a wide window: the title's margin grows with the window, that of the rows doesn't.
 * Phones have no inset: it would be two points at most, and section bars would miss the screen's edge.
 */
export function usePageInset(): number {
  const { width } = useWindowDimensions();
  return width < MIN_WIDE_WINDOW_WIDTH ? 0 : PixelRatio.roundToNearestPixel(titleEdge * width - rowEdge);
}
