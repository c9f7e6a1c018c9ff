import { type RefObject, useEffect } from 'react';
import type { View } from 'react-native';

// The first takes the focus away, which the second must not cover.
const hiddenBy = ['inert', 'aria-hidden'];

/** Takes the page behind a modal layer out of reach of keyboard and screen reader, as phones do by themselves. */
export function useHiddenBackground(isVisible: boolean, layer: RefObject<View | null>): void {
  useEffect(() => {
    const own = layer.current;
    if (!isVisible || !(own instanceof HTMLElement)) return;
    const background = [...document.body.children].filter(
      (part) => part instanceof HTMLElement && !part.inert && !part.contains(own),
    );
    for (const part of background) for (const hidden of hiddenBy) part.setAttribute(hidden, 'true');
    return () => {
      for (const part of background) for (const hidden of hiddenBy) part.removeAttribute(hidden);
    };
  }, [isVisible, layer]);
}
