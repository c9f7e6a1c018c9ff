import type { ViewProps } from 'react-native';
import type { Tap } from './ignoreTaps';
import { isTestTool } from './isTestTool.web';

/**
 * Stops the clicks: React Native for browsers calls `onPress` for each of them, even if another view has taken the
 * touch. Listens on the window, because layers are not inside the page's element. Clicks of a key always count, and so
 * do taps of test tools, which tap one control right after the other. Clicks of a mouse count unless the browser reports
 * a double click.
 */
export function ignoreTaps(isIgnored: (tap: Tap) => boolean): ViewProps {
  const filter = (event: MouseEvent) => {
    const { pageX, pageY, timeStamp: timestamp, target, detail: clickCount } = event;
    const pointer = event instanceof PointerEvent && event.pointerType; // empty for a key
    if (!pointer || !(target instanceof Element) || !isIgnored({ pageX, pageY, timestamp, target })) return;
    if (pointer === 'touch' ? !isTestTool() : clickCount > 1) event.stopPropagation();
  };
  addEventListener('click', filter, { capture: true });
  return {};
}
