import { type RefObject, useEffect } from 'react';
import type { View } from 'react-native';

/** Layers that show, the topmost last. */
const visibleLayers: HTMLElement[] = [];

/** Takes the page behind a modal layer out of reach of keyboard and screen reader, as phones do by themselves. */
export function useInertBackground(isVisible: boolean, layer: RefObject<View | null>): void {
  useEffect(() => {
    const own = layer.current;
    if (!isVisible || !(own instanceof HTMLElement)) return;
    visibleLayers.push(own);
    hideAllBelow();
    return () => {
      visibleLayers.splice(visibleLayers.indexOf(own), 1);
      hideAllBelow();
    };
  }, [isVisible, layer]);
}

/** All parts are looked at anew: a layer's own part is there, and hidden by the layer below, before it shows. */
function hideAllBelow(): void {
  const top = visibleLayers.at(-1);
  for (const part of document.body.children) {
    const isHidden = top !== undefined && !part.contains(top);
    // The first takes the focus away, which the second must not cover.
    part.toggleAttribute('inert', isHidden);
    if (isHidden) part.setAttribute('aria-hidden', 'true');
    else part.removeAttribute('aria-hidden');
  }
}
