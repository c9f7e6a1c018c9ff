import { type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { type ColorValue, I18nManager, ScrollView, StyleSheet, View } from 'react-native';

export type PagerRef = { goToPage(page: number): void };

type Props = {
  ref: Ref<PagerRef>;
  pages: readonly ReactNode[];
  /** Called for swipes, arrow keys and `goToPage`. */
  onPageChange: (page: number) => void;
};

/** Shows one page at a time. Swipes, arrow keys and `goToPage` change it. */
export function Pager({ ref, pages, onPageChange }: Props) {
  const scroller = useRef<ScrollView>(null);
  const [width, setWidth] = useState(0);
  const [current, setCurrent] = useState(0);
  // Changes at once, unlike the state: on a slow device, more scroll events can arrive before the next render.
  const latest = useRef(0);
  /** Converts a page to its place from the left, and back. From right to left, the first page is the rightmost. */
  const mirrored = (page: number) => (I18nManager.isRTL ? pages.length - 1 - page : page);
  const showPage = (page: number, animated: boolean) =>
    scroller.current?.scrollTo({ x: mirrored(page) * width, animated });
  useImperativeHandle(ref, () => ({ goToPage: (page) => showPage(page, true) }));

  // Keep the current page when the device is rotated. Scroll before the next event reports the old position.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a new width moves the pages.
  useLayoutEffect(() => {
    if (width > 0) showPage(latest.current, false);
  }, [width]);

  return (
    <View style={styles.pager} onLayout={({ nativeEvent: { layout } }) => setWidth(layout.width)}>
      <ScrollView
        ref={scroller}
        horizontal
        // While the pages have no width yet, Safari could snap to the second one and stay there.
        pagingEnabled={width > 0}
        bounces={false}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
          // After a rotation, the pages still have their old width for a moment.
          if (width === 0 || Math.abs(layoutMeasurement.width - width) >= 1) return;
          const page = mirrored(Math.round(contentOffset.x / width));
          if (page === latest.current) return;
          latest.current = page;
          setCurrent(page);
          onPageChange(page);
        }}
      >
        {pages.map((page, index) => (
          <View
            // biome-ignore lint/suspicious/noArrayIndexKey: pages keep their order.
            key={index}
            style={[styles.page, { width }]}
            aria-hidden={index !== current}
          >
            {page}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

type DotsProps = { count: number; current: number; activeColor: ColorValue };

export const PageDots = ({ count, current, activeColor }: DotsProps) => (
  <View style={styles.dots}>
    {Array.from({ length: count }, (_, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: dots have no other identity.
      <View key={index} style={[styles.dot, index === current && { backgroundColor: activeColor }]} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  pager: { flex: 1 },
  // Without a maximum, browsers would grow the page with its content instead of scrolling it.
  page: { flexGrow: 1, maxHeight: '100%' },
  dots: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: '#d3d5d8' },
});
