import { useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useTimer } from '~/uikit/useTimer';

const nearEnd = 200;
const lockTime = 350;

/** Counts how often the customer has come to the end of the page. Only endless recommendations ask for that. */
export function useScrollBottom(isEndless: boolean) {
  const [scrollBottomCount, setScrollBottomCount] = useState(0);
  const countOnce = () => isEndless && setScrollBottomCount((count) => count + 1);
  const isLocked = useRef(false);
  const lock = useTimer();
  const page = useRef({ height: 0, contentHeight: 0 });

  /** The end of a page that does not fill the window is in view without scrolling, and is again when the page grows. */
  function onSizeChange(size: Partial<typeof page.current>) {
    Object.assign(page.current, size);
    const { height, contentHeight } = page.current;
    if (height > 0 && contentHeight > 0 && contentHeight <= height) countOnce();
  }

  function onScrollBottom({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const { layoutMeasurement, contentOffset, contentSize } = nativeEvent;
    if (isLocked.current || layoutMeasurement.height + contentOffset.y < contentSize.height - nearEnd) return;
    isLocked.current = true;
    lock.start(() => {
      isLocked.current = false;
    }, lockTime);
    countOnce();
  }
  return { scrollBottomCount, onScrollBottom, onSizeChange };
}
