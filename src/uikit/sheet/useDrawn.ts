import { useCallback, useEffect, useRef, useState } from 'react';

/** A state whose setter can be told what to do once the new value is on the screen. */
export function useDrawn<T extends object>(): [T | undefined, (value: T, onDrawn?: () => void) => void] {
  const [value, setValue] = useState<T>();
  const waiting = useRef<(() => void)[]>([]);
  useEffect(() => {
    for (const onDrawn of waiting.current.splice(0)) onDrawn();
  });
  const draw = useCallback((next: T, onDrawn?: () => void) => {
    if (onDrawn) waiting.current.push(onDrawn);
    setValue(next);
  }, []);
  return [value, draw];
}
