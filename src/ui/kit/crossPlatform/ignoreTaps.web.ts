import type { ViewProps } from 'react-native';
import type { Tap } from './ignoreTaps';

/**
 * Stops the clicks: React Native for browsers calls `onPress` for each of them, even if another view has taken the
 * touch. Listens on the window, because layers are not inside the page's element. Clicks of a mouse or key always count.
 */
export function ignoreTaps(isIgnored: (tap: Tap) => boolean): ViewProps {
  const filter = (event: MouseEvent) => {
    const { pageX, pageY, timeStamp: timestamp, target } = event;
    const isTap = event instanceof PointerEvent && event.pointerType === 'touch' && target instanceof Element;
    if (isTap && isIgnored({ pageX, pageY, timestamp, target })) event.stopPropagation();
  };
  addEventListener('click', filter, { capture: true });
  return {};
}
