import { useCallback, useEffect, useRef, useState } from 'react';

/** Like `useState`, with a callback that runs after the new value has rendered. */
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
