import { PixelRatio, useWindowDimensions } from 'react-native';
import { useTextScale } from '~/platform/textScale';
import { scriptScale } from '~/resources/scriptStyles';

/** Beyond twice their size, texts no longer fit a phone beside their controls. */
export const MAX_TEXT_SCALE = 2;

/** How large texts are beside English ones of the usual size, for which places are drawn. */
export const useTextSizeFactor = (largestScale = Number.POSITIVE_INFINITY): number =>
  Math.min(Math.max(1, useTextScale()), largestScale) * scriptScale();

/** How much more room texts of this size need: they are larger, and all the more because they wrap. */
export const spaceFactor = (textSizeFactor: number): number => textSizeFactor ** 1.5;

/** Cards in a row grow with their texts. The next one still looks in from the side. */
export function useCardWidth(width: number): number {
  const maxWidth = Math.max(width, 0.85 * useWindowDimensions().width);
  return PixelRatio.roundToNearestPixel(Math.min(width * useTextSizeFactor(MAX_TEXT_SCALE), maxWidth));
}
