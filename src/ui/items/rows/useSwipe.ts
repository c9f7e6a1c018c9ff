import { useContext, useEffect, useState } from 'react';
import { PanResponder } from 'react-native';
import { isWithin, systemClock } from '~/platform/time';
import { useLatest } from '~/ui/kit/useLatest';
import { ListControlsContext } from './listControls';
import type { RowMotion } from './motion';
import { type Swipeable, swipeableManager } from './swipeableManager';
import { getSwipeOutcome, isSwipe, type SwipeRange, withRubberBand } from './swipeRules';

type Options = {
  range: SwipeRange;
  /** Width of the button that swiping left uncovers. */
  buttonWidth: number;
  /** How far the row slides out when its item is completed. */
  exitDistance: number;
  /** `leave` slides the row out, `showRow` brings it back. */
  onCheckOff(leave: (onHidden: () => void) => void, showRow: () => void): void;
};

/** Makes a row swipeable. `areActionsVisible` is `true` from the first movement until the row is closed again. */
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
  /** The row's position at the start of the touch. */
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
      // The list can also scroll under the finger, to keep its rows in place.
      if (!isSlidingOut && !isScrollLocked) close();
    },
  };
  const positionAt = (dx: number) => withRubberBand(from + motion.toReadingDirection(dx), options().range);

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
      motion.place(positionAt(dx));
    },
    onPanResponderRelease(_event, { dx, vx }) {
      setScrollLocked(false);
      const { buttonWidth } = options();
      // `vx` keeps its last value if the finger stops before it lifts.
      const speed = isWithin(100, movedAt) ? vx : 0;
      const next = getSwipeOutcome(positionAt(dx), motion.toReadingDirection(speed), from, buttonWidth);
      if (next === 'checkOff') checkOff();
      else if (next === 'open') {
        swipeableManager.recenterAndSetSwipeable(swipeable);
        rest(-buttonWidth);
      } else close();
    },
    onPanResponderTerminationRequest: () => false,
    onPanResponderTerminate() {
      setScrollLocked(false);
      close();
    },
  });

  return {
    panHandlers,
    /** Called when the row unmounts. */
    leave() {
      setScrollLocked(false);
      if (swipeableManager.getActiveSwipeable() === swipeable) swipeableManager.recenterAndSetSwipeable();
    },
  };
}
