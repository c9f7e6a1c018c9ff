import { useEffect, useState } from 'react';
import { Animated, Easing, PanResponder } from 'react-native';
import { systemClock } from '~/platform/time';
import { hasNativeDriver } from '~/uikit/nativeDriver';
import { useLatest } from '~/uikit/useLatest';
import { type Swipeable, swipeableManager } from './swipeableManager';
import { afterSwipe, isSwipe, type SwipeRange, swipedTo } from './swipeRules';

type Options = {
  range: SwipeRange;
  /** Width of what is uncovered at the right. */
  buttonWidth: number;
  /** How far the row slides when it is checked off. */
  exit: number;
  /** Is given what lets the row slide out, and what brings it back. */
  onCheckOff(leave: (onGone: () => void) => void, comeBack: () => void): void;
};

/** Lets a row be moved sideways. It is uncovered from its first movement until it lies in its place again. */
export function useSwipe(options: Options) {
  const latest = useLatest(options);
  const [isUncovered, setIsUncovered] = useState(false);
  const [swipe] = useState(() => createSwipe(() => latest.current, setIsUncovered));
  useEffect(() => swipe.leave, [swipe]);
  return { x: swipe.x, panHandlers: swipe.panHandlers, isUncovered };
}

function createSwipe(options: () => Options, setIsUncovered: (isUncovered: boolean) => void) {
  const x = new Animated.Value(0);
  let from = 0;
  let isLeaving = false;
  let movedAt = 0;

  function moveTo(toValue: number, onEnd?: () => void) {
    from = toValue;
    const easing = Easing.out(Easing.quad);
    Animated.timing(x, { toValue, duration: 200, easing, useNativeDriver: hasNativeDriver }).start(
      ({ finished }) => finished && onEnd?.(),
    );
  }
  const close = () => moveTo(0, () => setIsUncovered(false));
  const own: Swipeable = {
    recenter() {
      if (!isLeaving) close();
    },
  };
  const place = (dx: number) => swipedTo(from + dx, options().range);

  function checkOff() {
    isLeaving = true;
    const { exit, onCheckOff } = options();
    onCheckOff(
      (onGone) => moveTo(exit, onGone),
      () => {
        isLeaving = false;
        close();
      },
    );
  }

  const { panHandlers } = PanResponder.create({
    onMoveShouldSetPanResponder: (_event, { dx, dy }) => !isLeaving && isSwipe(dx, dy),
    onPanResponderGrant() {
      x.stopAnimation((value) => {
        from = value;
      });
      setIsUncovered(true);
      swipeableManager.recenterAndSetSwipeable(own);
    },
    onPanResponderMove(_event, { dx }) {
      movedAt = systemClock.now();
      x.setValue(place(dx));
    },
    onPanResponderRelease(_event, { dx, vx }) {
      const { buttonWidth } = options();
      // The platform keeps the last speed for a finger that has come to rest.
      const speed = systemClock.now() - movedAt < 100 ? vx : 0;
      const next = afterSwipe(place(dx), speed, from, buttonWidth);
      if (next === 'checkOff') checkOff();
      else if (next === 'open') moveTo(-buttonWidth);
      else close();
    },
    onPanResponderTerminationRequest: () => false,
    onPanResponderTerminate: close,
  });

  return {
    x,
    panHandlers,
    /** The row goes away. */
    leave() {
      if (swipeableManager.getActiveSwipeable() === own) swipeableManager.recenterAndSetSwipeable();
    },
  };
}
