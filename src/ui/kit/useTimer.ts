import { useEffect, useState } from 'react';
import type { TimerHandle } from '~/platform/interfaces';
import { systemTimers } from '~/platform/time';

/** A single timer: `start` replaces a running one, and unmounting stops it. */
export function useTimer(): { start(callback: () => void, milliseconds: number): void; stop(): void } {
  const [timer] = useState(() => {
    let handle: TimerHandle;
    const stop = () => systemTimers.clear(handle);
    return {
      start(callback: () => void, milliseconds: number) {
        stop();
        handle = systemTimers.set(callback, milliseconds);
      },
      stop,
    };
  });
  useEffect(() => timer.stop, [timer]);
  return timer;
}
