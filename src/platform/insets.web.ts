import { Fragment, useSyncExternalStore } from 'react';
import type { Insets } from './interfaces';

export const InsetsProvider = Fragment;

/** Reads the insets from the page's CSS variables `--inset-top`, `--inset-right` and so on. */
export function useInsets(): Insets {
  const edges = useSyncExternalStore(subscribe, read);
  const [top = 0, right = 0, bottom = 0, left = 0] = edges.split(' ').map(Number);
  return { top, right, bottom, left };
}

function subscribe(listener: () => void) {
  window.addEventListener('resize', listener);
  return () => window.removeEventListener('resize', listener);
}

function read(): string {
  const style = getComputedStyle(document.documentElement);
  return ['top', 'right', 'bottom', 'left']
    .map((edge) => Number.parseFloat(style.getPropertyValue(`--inset-${edge}`)) || 0)
    .join(' ');
}
