import { useContext, useEffect, useState } from 'react';
import { PanResponder } from 'react-native';
import { systemClock } from '~/platform/time';
import { useLatest } from '~/ui/kit/useLatest';
import { ListControlsContext } from './listControls';
import type { RowMotion } from './motion';
import { type Swipeable, swipeableManager } from './swipeableManager';
import { getSwipeOutcome, isSwipe, type SwipeRange, withRubberBand } from './swipeRules';

type Options = {
  range: SwipeRange;
  /** Width of what is uncovered at the right. */
  buttonWidth: number;
  /** How far the row slides when it is checked off. */
  exitDistance: number;
  /** Is given what lets the row slide out, and what brings it back. */
  onCheckOff(leave: (onHidden: () => void) => void, showRow: () => void): void;
};

/** Lets a row be moved sideways. It is uncovered from its first movement until it lies in its place again. */
export function useSwipe(motion: RowMotion, options: Options) {
  const latest = useLatest(options);
  const { setScrollLocked } = useContext(ListControlsContext);
  const [areActionsVisible, setAreActionsVisible] = useState(false);
  const [swipe] = useState(() => createSwipe(motion, setScrollLocked, () => latest.current, setAreActionsVisible));
  useEffect(() => swipe.leave, [swipe]);
  return { gestures: swipe.panHandlers, areActionsVisible };
}

function createSwipe(
  motion: RowMotion,
  lockListScroll: (isScrollLocked: boolean) => void,
  options: () => Options,
  setAreActionsVisible: (areActionsVisible: boolean) => void,
) {
  /** Where the row lay when the finger took it. */
  let from = 0;
  let movedAt = 0;
  let isSlidingOut = false;
  let isScrollLocked = false;

  function setScrollLocked(next: boolean) {
    if (next !== isScrollLocked) lockListScroll(next);
    isScrollLocked = next;
  }
  function rest(x: number, onEnd?: () => void) {
    from = x;
    motion.slide(x, onEnd);
  }
  const close = () => rest(0, () => setAreActionsVisible(false));
  const swipeable: Swipeable = {
    recenter() {
      if (!isSlidingOut) close();
    },
  };
  const place = (dx: number) => withRubberBand(from + motion.toReadingDirection(dx), options().range);

  function checkOff() {
    isSlidingOut = true;
    const { exitDistance, onCheckOff } = options();
    onCheckOff(
      (onHidden) => rest(exitDistance, onHidden),
      () => {
        isSlidingOut = false;
        close();
      },
    );
  }

  const { panHandlers } = PanResponder.create({
    onMoveShouldSetPanResponder: (_event, { dx, dy }) => !isSlidingOut && isSwipe(dx, dy),
    onPanResponderGrant() {
      setScrollLocked(true);
      from = motion.stopSlide();
      setAreActionsVisible(true);
      swipeableManager.recenterAndSetSwipeable(swipeable);
    },
    onPanResponderMove(_event, { dx }) {
      movedAt = systemClock.now();
      motion.place(place(dx));
    },
    onPanResponderRelease(_event, { dx, vx }) {
      setScrollLocked(false);
      const { buttonWidth } = options();
      // The platform keeps the last speed for a finger that has come to rest.
      const speed = systemClock.now() - movedAt < 100 ? vx : 0;
      const next = getSwipeOutcome(place(dx), motion.toReadingDirection(speed), from, buttonWidth);
      if (next === 'checkOff') checkOff();
      else if (next === 'open') rest(-buttonWidth);
      else close();
    },
    onPanResponderTerminationRequest: () => false,
    onPanResponderTerminate() {
      setScrollLocked(false);
      close();
    },
  });

  return {
    panHandlers,
    /** The row goes away. */
    leave() {
      setScrollLocked(false);
      if (swipeableManager.getActiveSwipeable() === swipeable) swipeableManager.recenterAndSetSwipeable();
    },
  };
}
