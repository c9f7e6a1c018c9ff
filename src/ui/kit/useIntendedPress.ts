import { useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';

/**
 * Returns the press handlers of a control that may have moved under the finger. When the finger touches the control,
 * `isMisplaced` returns whether the tap was meant for what was there before. Such a tap is ignored. Keys and screen
 * readers always count: screen readers don't call `onPressIn`.
 */
export function useIntendedPress(onPress: () => void, isMisplaced: () => boolean) {
  const isIgnored = useRef(false);
  return {
    onPressIn(event: GestureResponderEvent) {
      isIgnored.current = !isKeyPress(event) && isMisplaced();
    },
    onPress() {
      if (!isIgnored.current) onPress();
      isIgnored.current = false;
    },
  };
}

/** Only browsers call `onPressIn` for keys. */
const isKeyPress = ({ nativeEvent }: GestureResponderEvent): boolean => 'key' in nativeEvent;
