/** Folds the rows above the list when the customer scrolls down, and unfolds them on the way up. */
import type { LayoutRectangle } from 'react-native';
import { ScrollDirectionTracker, type ScrollMetrics } from './ScrollDirectionTracker';

/** Ignores accidental movements. */
const MIN_SCROLL_DISTANCE = 50;

export const isLayoutScrollable = (viewHeight: number, contentHeight: number, extra = 0): boolean =>
  contentHeight > viewHeight + extra;

/** `setVisible` is called with every decision, even if it changes nothing. */
export function createAccordionHeader(setVisible: (isVisible: boolean) => void) {
  const tracker = new ScrollDirectionTracker();
  let isCollapsed = false;
  let subHeaderHeight = 0;
  let pageHeight = 0;

  function updateVisibility(isVisible: boolean) {
    isCollapsed = !isVisible;
    setVisible(isVisible);
  }
  return {
    onSubHeaderHeightChange(_isVisible: boolean, height: number): void {
      subHeaderHeight = height;
    },
    onListPageLayout({ nativeEvent }: { nativeEvent: { layout: LayoutRectangle } }): void {
      pageHeight = nativeEvent.layout.height;
    },
    /** Unfolds the rows if the list no longer scrolls: the customer couldn't bring them back. */
    onListPageSizeChange(_width: number, height: number): void {
      if (isCollapsed && pageHeight > 0 && !isLayoutScrollable(pageHeight, height, subHeaderHeight))
        updateVisibility(true);
    },
    onListPageScrollEnd({ nativeEvent }: { nativeEvent: ScrollMetrics }): void {
      tracker.onChange(nativeEvent);
      const { layoutMeasurement, contentSize } = nativeEvent;
      if (Math.abs(tracker.relativeOffsetY) <= MIN_SCROLL_DISTANCE) return;
      if (isLayoutScrollable(layoutMeasurement.height, contentSize.height, subHeaderHeight)) {
        updateVisibility(tracker.direction === 'Up');
      }
    },
  };
}
