/** Decides when the rows above the list fold away: on the way down. On the way up they come back. */
import type { LayoutRectangle } from 'react-native';
import { ScrollDirectionTracker, type ScrollPlace } from './ScrollDirectionTracker';

/** The customer has to mean it. */
const leastDistance = 50;

export const isLayoutScrollable = (viewHeight: number, contentHeight: number, extra = 0): boolean =>
  contentHeight > viewHeight + extra;

/** `show` hears every decision, also when the rows are so already. */
export function createAccordionHeader(show: (isVisible: boolean) => void) {
  const tracker = new ScrollDirectionTracker();
  let isFolded = false;
  let subHeaderHeight = 0;
  let pageHeight = 0;

  function decide(isVisible: boolean) {
    isFolded = !isVisible;
    show(isVisible);
  }
  return {
    onSubHeaderHeightChange(_isVisible: boolean, height: number): void {
      subHeaderHeight = height;
    },
    onListPageLayout({ nativeEvent }: { nativeEvent: { layout: LayoutRectangle } }): void {
      pageHeight = nativeEvent.layout.height;
    },
    /** What no longer scrolls could not bring the rows back. */
    onListPageSizeChange(_width: number, height: number): void {
      if (isFolded && pageHeight > 0 && !isLayoutScrollable(pageHeight, height, subHeaderHeight)) decide(true);
    },
    onListPageScrollEnd({ nativeEvent }: { nativeEvent: ScrollPlace }): void {
      tracker.onChange(nativeEvent);
      const { layoutMeasurement, contentSize } = nativeEvent;
      if (Math.abs(tracker.relativeOffsetY) <= leastDistance) return;
      if (isLayoutScrollable(layoutMeasurement.height, contentSize.height, subHeaderHeight)) {
        decide(tracker.direction === 'Up');
      }
    },
  };
}
