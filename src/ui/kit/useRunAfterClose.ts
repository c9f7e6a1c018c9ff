import { useEffect, useRef } from 'react';

/**
 * Returns a setter for an action that runs once the layer has closed. The action may open a layer of its own, which iOS
 * doesn't show while another one is closing.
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
