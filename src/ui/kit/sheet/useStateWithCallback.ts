import { useCallback, useEffect, useRef, useState } from 'react';

/** A state whose setter can be told what to do once the new value is on the screen. */
export function useStateWithCallback<T extends object>(): [T | undefined, (value: T, onRendered?: () => void) => void] {
  const [value, setValue] = useState<T>();
  const callbacks = useRef<(() => void)[]>([]);
  useEffect(() => {
    for (const onRendered of callbacks.current.splice(0)) onRendered();
  });
  const render = useCallback((next: T, onRendered?: () => void) => {
    if (onRendered) callbacks.current.push(onRendered);
    setValue(next);
  }, []);
  return [value, render];
}
