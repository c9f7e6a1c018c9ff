import { type RefObject, useEffect, useState } from 'react';
import { Keyboard, Platform, type View } from 'react-native';
import type { Unsubscribe } from './interfaces';

/** Calls the listener after the keyboard has appeared or disappeared. */
export function onKeyboardToggle(listener: (isShown: boolean) => void): Unsubscribe {
  const shown = Keyboard.addListener('keyboardDidShow', () => listener(true));
  const hidden = Keyboard.addListener('keyboardDidHide', () => listener(false));
  return () => {
    shown.remove();
    hidden.remove();
  };
}

/**
 * Returns the height of the view's lower part that the keyboard covers. Up to Android 14 the system shrinks the window;
 * since Android 15 apps must keep their content above the keyboard. Always 0 on iPhones, where scroll views do so.
 */
export function useKeyboardOverlap(view: RefObject<View | null>): number {
  const [covered, setCovered] = useState(0);
  useEffect(() => {
    if (Platform.OS !== 'android') return;
    const shown = Keyboard.addListener('keyboardDidShow', ({ endCoordinates: { screenY } }) =>
      view.current?.measureInWindow((_x, y, _width, height) => setCovered(Math.max(0, y + height - screenY))),
    );
    const hidden = Keyboard.addListener('keyboardDidHide', () => setCovered(0));
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, [view]);
  return covered;
}
