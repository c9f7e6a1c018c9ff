import { PixelRatio, useWindowDimensions } from 'react-native';
import { useTextScale } from '~/platform/textScale';
import { scriptScale } from '~/resources/scriptStyles';

/** Text larger than this doesn't fit next to its controls on a phone. */
export const MAX_TEXT_SCALE = 2;

/** The size of the customer's text relative to English text of the default size, for which layouts are designed. */
export const useTextSizeFactor = (largestScale = Number.POSITIVE_INFINITY): number =>
  Math.min(Math.max(1, useTextScale()), largestScale) * scriptScale();

/** How much more height text of this size needs. It grows faster than the text, because larger text also wraps more. */
export const spaceFactor = (textSizeFactor: number): number => textSizeFactor ** 1.5;

/** The width of cards in a horizontal list. It grows with the text, but keeps the edge of the next card visible. */
export function useCardWidth(width: number): number {
  const maxWidth = Math.max(width, 0.85 * useWindowDimensions().width);
  return PixelRatio.roundToNearestPixel(Math.min(width * useTextSizeFactor(MAX_TEXT_SCALE), maxWidth));
}
