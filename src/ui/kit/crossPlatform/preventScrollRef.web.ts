import type { Ref } from 'react';
import type { View } from 'react-native';

/**
 * A ref for a view that handles drags itself. Browsers decide at the first movement of a touch whether they scroll, and
 * stop reporting the touch if they do. So prevent the scrolling at that first movement.
 */
export function preventScrollRef(isOwnDrag: (drag: { dx: number; dy: number }) => boolean): Ref<View> | undefined {
  let start = { x: 0, y: 0 };

  function onTouchStart({ touches: [touch] }: TouchEvent) {
    if (touch) start = { x: touch.clientX, y: touch.clientY };
  }
  function onTouchMove(event: TouchEvent) {
    const [touch] = event.touches;
    if (touch && event.cancelable && isOwnDrag({ dx: touch.clientX - start.x, dy: touch.clientY - start.y }))
      event.preventDefault();
  }

  return (view) => {
    if (!(view instanceof HTMLElement)) return;
    view.style.userSelect = 'none';
    view.addEventListener('touchstart', onTouchStart, { passive: true });
    view.addEventListener('touchmove', onTouchMove, { passive: false });
  };
}
