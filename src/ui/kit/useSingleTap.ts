import { useRef } from 'react';
import { useServices } from './appStore';

/** How long the host may take to open or close a page. */
const PAGE_CHANGE_MS = 1_000;

/**
 * For a button that makes the host open or close a page, or open a share sheet. Ignores repeated taps: the button stays
 * in reach for a moment, and each tap would open or close another page.
 */
export function useSingleTap(onPress: () => void): () => void {
  const { timers } = useServices();
  const isIgnored = useRef(false);
  return () => {
    if (isIgnored.current) return;
    isIgnored.current = true;
    timers.set(() => {
      isIgnored.current = false;
    }, PAGE_CHANGE_MS);
    onPress();
  };
}
