import { type RefObject, useEffect } from 'react';
import type { View } from 'react-native';

/** The open layers, topmost last. */
const visibleLayers: HTMLElement[] = [];

/** Hides the page behind a modal layer from keyboard and screen reader, as phones do themselves. */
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

/** Checks every child of the body: a new layer's own element may already be hidden by the layer below it. */
function hideAllBelow(): void {
  const top = visibleLayers.at(-1);
  for (const element of document.body.children) {
    const isHidden = top !== undefined && !element.contains(top);
    // Set `inert` first: it moves the focus out, and `aria-hidden` must not cover a focused element.
    element.toggleAttribute('inert', isHidden);
    if (isHidden) element.setAttribute('aria-hidden', 'true');
    else element.removeAttribute('aria-hidden');
  }
}
