import { useSyncExternalStore } from 'react';
import { onMinutePassed, relativeTime } from './relativeTime';

/** Keeps a relative time up to date. Re-renders only when its text changes. */
export const useRelativeTime = (time: number): string => useSyncExternalStore(onMinutePassed, () => relativeTime(time));
