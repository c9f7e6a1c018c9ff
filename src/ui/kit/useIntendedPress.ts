import { useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';

/**
 * Returns the handlers of a control that ignores taps meant for another one. `wasMissed` says, when a finger comes down,
 * whether that is the case. It isn't asked for screen readers, which don't trigger `onPressIn`, nor for keys.
 */
export function useIntendedPress(onPress: () => void, wasMissed: () => boolean) {
  const isIgnored = useRef(false);
  return {
    onPressIn(event: GestureResponderEvent) {
      isIgnored.current = !isKeyPress(event) && wasMissed();
    },
    onPress() {
      if (!isIgnored.current) onPress();
      isIgnored.current = false;
    },
  };
}

/** Only browsers call `onPressIn` for keys. */
const isKeyPress = ({ nativeEvent }: GestureResponderEvent): boolean => 'key' in nativeEvent;
