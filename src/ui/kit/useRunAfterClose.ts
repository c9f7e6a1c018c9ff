import { useEffect, useRef } from 'react';

/**
 * Keeps what a press on a layer leads to until the layer has gone: it may need a layer of its own, and iPhones show none
 * beside one that is just going.
 */
export function useRunAfterClose(isLayerShown: boolean): (next: (() => void) | undefined) => void {
  const next = useRef<() => void>(undefined);
  useEffect(() => {
    if (isLayerShown) return;
    next.current?.();
    next.current = undefined;
  }, [isLayerShown]);
  return (action) => {
    next.current = action;
  };
}
