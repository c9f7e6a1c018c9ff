import { useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useTimer } from '~/ui/kit/useTimer';

const NEAR_END_DISTANCE = 200;
const LOCK_DURATION_MS = 350;

/** Counts how often the customer reaches the end of the page, which adds more endless recommendations. */
export function useScrollBottom(isEndless: boolean) {
  const [scrollBottomCount, setScrollBottomCount] = useState(0);
  const incrementCount = () => isEndless && setScrollBottomCount((count) => count + 1);
  const isLocked = useRef(false);
  const lock = useTimer();
  const page = useRef({ height: 0, contentHeight: 0 });

  /** A page that doesn't fill the window shows its end without scrolling: count that, again each time it grows. */
  function onSizeChange(size: Partial<typeof page.current>) {
    Object.assign(page.current, size);
    const { height, contentHeight } = page.current;
    if (height > 0 && contentHeight > 0 && contentHeight <= height) incrementCount();
  }

  function onScrollBottom({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const { layoutMeasurement, contentOffset, contentSize } = nativeEvent;
    if (isLocked.current || layoutMeasurement.height + contentOffset.y < contentSize.height - NEAR_END_DISTANCE) return;
    isLocked.current = true;
    lock.start(() => {
      isLocked.current = false;
    }, LOCK_DURATION_MS);
    incrementCount();
  }
  return { scrollBottomCount, onScrollBottom, onSizeChange };
}
