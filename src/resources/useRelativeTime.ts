import { useSyncExternalStore } from 'react';
import { onMinutePassed, relativeTime } from './relativeTime';

/** A relative time that stays right while it is shown; the view draws again only when the text changes. */
export const useRelativeTime = (time: number): string => useSyncExternalStore(onMinutePassed, () => relativeTime(time));
