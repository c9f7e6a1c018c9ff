import { type RefObject, useEffect } from 'react';
import type { View } from 'react-native';

/** Names a layer's dialog after its first heading. Also follows changes of the content while the layer is open. */
export function useLayerName(isVisible: boolean, layer: RefObject<View | null>): void {
  useEffect(() => {
    const content = layer.current;
    if (!isVisible || !(content instanceof HTMLElement)) return;
    const dialog = content.closest('[aria-modal]');
    function updateName() {
      const name = content instanceof HTMLElement && content.querySelector('h1, [role="heading"]')?.textContent;
      if (name) dialog?.setAttribute('aria-label', name);
      else dialog?.removeAttribute('aria-label');
    }
    updateName();
    const observer = new MutationObserver(updateName);
    observer.observe(content, { childList: true, characterData: true, subtree: true });
    return () => observer.disconnect();
  }, [isVisible, layer]);
}
