import { Animated, Easing } from 'react-native';
import type { SheetMotion } from './sheet';

const TRANSITION_DURATION_MS = 150;

/** The native driver can't animate layout properties such as the height. */
const useNativeDriver = false;

export const createSheetMotion = (height: Animated.Value): SheetMotion => ({
  transition(toValue, onEnd) {
    const easing = Easing.inOut(Easing.ease);
    Animated.timing(height, { toValue, duration: TRANSITION_DURATION_MS, easing, useNativeDriver }).start(
      ({ finished }) => onEnd(finished),
    );
  },
  spring: (toValue) => Animated.spring(height, { toValue, useNativeDriver }).start(),
  jump: (value) => height.setValue(value),
  stop: () => height.stopAnimation(),
});
