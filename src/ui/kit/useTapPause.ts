import { useState } from 'react';
import { DOUBLE_TAP_MS } from './doubleTap';
import { useTimer } from './useTimer';

/**
 * For controls that change their meaning, such as the button that turns a page: call `pauseTaps` after the change, so
 * that the second half of a double tap is ignored. `pointerEvents` is for the view around the controls.
 */
export function useTapPause() {
  const [isPaused, setIsPaused] = useState(false);
  const timer = useTimer();
  const pauseTaps = () => {
    setIsPaused(true);
    timer.start(() => setIsPaused(false), DOUBLE_TAP_MS);
  };
  return { pointerEvents: isPaused ? 'none' : 'auto', pauseTaps } as const;
}
