import { type ReactNode, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useLatest } from '~/uikit/useLatest';
import { COLORS } from './look';

type Props = {
  pages: readonly ReactNode[];
  /** Stands beside the dots. `onNext` goes to the next page. */
  renderControl: (page: number, onNext: () => void) => ReactNode;
};

/** Pages side by side, turned by a swipe, by the arrow keys, or by whoever calls `onNext`. */
export function Pager({ pages, renderControl }: Props) {
  const scroller = useRef<ScrollView>(null);
  const [width, setWidth] = useState(0);
  const [current, setCurrent] = useState(0);

  // A turned device keeps its page.
  const latest = useLatest(current);
  useEffect(() => scroller.current?.scrollTo({ x: latest.current * width, animated: false }), [width, latest]);

  return (
    <View style={styles.pager} onLayout={({ nativeEvent: { layout } }) => setWidth(layout.width)}>
      <ScrollView
        ref={scroller}
        horizontal
        pagingEnabled
        bounces={false}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent: { contentOffset } }) => width > 0 && setCurrent(Math.round(contentOffset.x / width))}
      >
        {pages.map((page, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: pages stay where they are.
          <View key={index} style={{ width }} aria-hidden={index !== current}>
            {page}
          </View>
        ))}
      </ScrollView>
      <View style={styles.footer}>
        <View style={styles.dots}>
          {pages.map((_, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: as above.
            <View key={index} style={[styles.dot, index === current && styles.active]} />
          ))}
        </View>
        {renderControl(current, () => scroller.current?.scrollTo({ x: (current + 1) * width, animated: true }))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  pager: { flex: 1 },
  footer: { minHeight: 60, alignItems: 'flex-end', justifyContent: 'center' },
  dots: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: '#d3d5d8' },
  active: { backgroundColor: COLORS.mossGreen },
});
