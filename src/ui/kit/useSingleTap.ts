import { useRef } from 'react';
import { useServices } from './appStore';

/** How long the host may take to show a page. */
const PAGE_OPENING_MS = 1_000;

/**
 * For a button that opens a page or share sheet of the host. Ignores repeated taps: each would open another one, as the
 * button stays in reach until the first one covers it.
 */
export function useSingleTap(onPress: () => void): () => void {
  const { timers } = useServices();
  const isIgnored = useRef(false);
  return () => {
    if (isIgnored.current) return;
    isIgnored.current = true;
    timers.set(() => {
      isIgnored.current = false;
    }, PAGE_OPENING_MS);
    onPress();
  };
}
