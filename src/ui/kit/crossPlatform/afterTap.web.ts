let isPressed = false;
for (const type of ['mousedown', 'mouseup'])
  addEventListener(
    type,
    () => {
      isPressed = type === 'mousedown';
    },
    { capture: true },
  );

/**
 * Calls back after the current click, if there is one. Browsers take the focus from a field as soon as the mouse button
 * or the finger is down. If rows moved then, the click would miss its target.
 */
export function afterTap(callback: () => void): void {
  if (isPressed) addEventListener('mouseup', () => setTimeout(callback), { capture: true, once: true });
  else callback();
}
