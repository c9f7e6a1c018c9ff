import { type RefObject, useEffect, useRef } from 'react';

/** For callbacks that outlive a drawing: what the component was last given. */
export function useLatest<T>(value: T): RefObject<T> {
  const latest = useRef(value);
  useEffect(() => {
    latest.current = value;
  });
  return latest;
}
