import { type RefObject, useEffect, useState } from 'react';
import { Keyboard, Platform, type View } from 'react-native';
import type { Unsubscribe } from './interfaces';

/** Hears when the keys have come up, and when they have gone. */
export function onKeyboardToggle(listener: (isShown: boolean) => void): Unsubscribe {
  const shown = Keyboard.addListener('keyboardDidShow', () => listener(true));
  const hidden = Keyboard.addListener('keyboardDidHide', () => listener(false));
  return () => {
    shown.remove();
    hidden.remove();
  };
}

/**
 * How much of a view's lower end the keyboard covers. Android made the window smaller until version 15; since then apps
 * have to make room themselves. On iPhones the lists do.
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
