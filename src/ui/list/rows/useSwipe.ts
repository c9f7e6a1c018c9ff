import { useContext, useEffect, useState } from 'react';
import { PanResponder } from 'react-native';
import { systemClock } from '~/platform/time';
import { useLatest } from '~/uikit/useLatest';
import { ListAroundContext } from './listAround';
import type { RowMotion } from './motion';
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
export function useSwipe(motion: RowMotion, options: Options) {
  const latest = useLatest(options);
  const { hold } = useContext(ListAroundContext);
  const [isUncovered, setIsUncovered] = useState(false);
  const [swipe] = useState(() => createSwipe(motion, hold, () => latest.current, setIsUncovered));
  useEffect(() => swipe.leave, [swipe]);
  return { gestures: swipe.panHandlers, isUncovered };
}

function createSwipe(
  motion: RowMotion,
  holdList: (isHeld: boolean) => void,
  options: () => Options,
  setIsUncovered: (isUncovered: boolean) => void,
) {
  /** Where the row lay when the finger took it. */
  let from = 0;
  let movedAt = 0;
  let isLeaving = false;
  let isHeld = false;

  function hold(next: boolean) {
    if (next !== isHeld) holdList(next);
    isHeld = next;
  }
  function rest(x: number, onEnd?: () => void) {
    from = x;
    motion.slide(x, onEnd);
  }
  const close = () => rest(0, () => setIsUncovered(false));
  const own: Swipeable = {
    recenter() {
      if (!isLeaving) close();
    },
  };
  const place = (dx: number) => swipedTo(from + motion.read(dx), options().range);

  function checkOff() {
    isLeaving = true;
    const { exit, onCheckOff } = options();
    onCheckOff(
      (onGone) => rest(exit, onGone),
      () => {
        isLeaving = false;
        close();
      },
    );
  }

  const { panHandlers } = PanResponder.create({
    onMoveShouldSetPanResponder: (_event, { dx, dy }) => !isLeaving && isSwipe(dx, dy),
    onPanResponderGrant() {
      hold(true);
      from = motion.halt();
      setIsUncovered(true);
      swipeableManager.recenterAndSetSwipeable(own);
    },
    onPanResponderMove(_event, { dx }) {
      movedAt = systemClock.now();
      motion.place(place(dx));
    },
    onPanResponderRelease(_event, { dx, vx }) {
      hold(false);
      const { buttonWidth } = options();
      // The platform keeps the last speed for a finger that has come to rest.
      const speed = systemClock.now() - movedAt < 100 ? vx : 0;
      const next = afterSwipe(place(dx), motion.read(speed), from, buttonWidth);
      if (next === 'checkOff') checkOff();
      else if (next === 'open') rest(-buttonWidth);
      else close();
    },
    onPanResponderTerminationRequest: () => false,
    onPanResponderTerminate() {
      hold(false);
      close();
    },
  });

  return {
    panHandlers,
    /** The row goes away. */
    leave() {
      hold(false);
      if (swipeableManager.getActiveSwipeable() === own) swipeableManager.recenterAndSetSwipeable();
    },
  };
}
