import { useSyncExternalStore } from 'react';

/** Browsers let people choose the text size of the root element, which is 16 pixels unless they do. */
export const useTextScale = (): number => useSyncExternalStore(subscribe, read);

function subscribe(listener: () => void) {
  window.addEventListener('resize', listener);
  return () => window.removeEventListener('resize', listener);
}

const read = () => (Number.parseFloat(getComputedStyle(document.documentElement).fontSize) || 16) / 16;
