import { useContext, useEffect, useState } from 'react';
import { PanResponder } from 'react-native';
import { isWithin, systemClock } from '~/platform/time';
import { type IntendedTaps, IntendedTapsContext, type RowSwipe } from '~/ui/kit/intendedTaps';
import { useLatest } from '~/ui/kit/useLatest';
import { ListControlsContext } from './listControls';
import type { RowMotion } from './motion';
import { type Swipeable, swipeableManager } from './swipeableManager';
import { getSwipeOutcome, isSwipe, limitPosition, type SwipeRange } from './swipeRules';

type Options = {
  range: SwipeRange;
  /** Width of the button that swiping left uncovers. */
  buttonWidth: number;
  /** How far the row slides out when its item is completed. */
  exitDistance: number;
  /** `leave` slides the row out, `showRow` brings it back. */
  onCheckOff(leave: (onHidden: () => void) => void, showRow: () => void): void;
};

/**
 * Makes a row swipeable. `areActionsVisible` is `true` from the first movement until the row is closed again. Pass
 * `rowSwipe` to the controls in the row, in a `RowSwipeContext`.
 */
export function useSwipe(motion: RowMotion, options: Options) {
  const latest = useLatest(options);
  const { setScrollLocked } = useContext(ListControlsContext);
  const [areActionsVisible, setAreActionsVisible] = useState(false);
  const taps = useContext(IntendedTapsContext);
  const [swipe] = useState(() =>
    createSwipe(motion, taps, setScrollLocked, () => latest.current, setAreActionsVisible),
  );
  useEffect(() => swipe.leave, [swipe]);
  return { gestures: swipe.panHandlers, rowSwipe: swipe.rowSwipe, areActionsVisible };
}

function createSwipe(
  motion: RowMotion,
  taps: IntendedTaps,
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
  const positionAt = (dx: number) => limitPosition(from + motion.toReadingDirection(dx), options().range);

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

  const rowSwipe: RowSwipe = {
    canStart: () => !isSlidingOut,
    start() {
      setScrollLocked(true);
      from = motion.stopSlide();
      setAreActionsVisible(true);
      swipeableManager.recenterAndSetSwipeable(swipeable);
    },
    move(dx) {
      movedAt = systemClock.now();
      motion.place(positionAt(dx));
    },
    release(dx, lastSpeed) {
      setScrollLocked(false);
      const { buttonWidth } = options();
      // The speed keeps its last value if the finger stops before it lifts.
      const speed = isWithin(100, movedAt) ? lastSpeed : 0;
      const next = getSwipeOutcome(positionAt(dx), motion.toReadingDirection(speed), from, buttonWidth);
      if (next === 'checkOff') checkOff();
      else if (next === 'open') {
        swipeableManager.recenterAndSetSwipeable(swipeable);
        rest(-buttonWidth);
      } else close();
    },
    cancel() {
      setScrollLocked(false);
      close();
    },
  };

  /** The row that the finger moves: another one if the rows have moved just before the touch. */
  let swiped: RowSwipe | undefined;
  function endSwipe(end: (row: RowSwipe) => void) {
    if (swiped) end(swiped);
    swiped = undefined;
  }
  const { panHandlers } = PanResponder.create({
    onMoveShouldSetPanResponder: (_event, { dx, dy }) =>
      isSwipe(dx, dy) && taps.findSwiped(rowSwipe)?.canStart() === true,
    onPanResponderGrant() {
      swiped = taps.findSwiped(rowSwipe);
      swiped?.start();
    },
    onPanResponderMove: (_event, { dx }) => swiped?.move(dx),
    onPanResponderRelease: (_event, { dx, vx }) => endSwipe((row) => row.release(dx, vx)),
    onPanResponderTerminationRequest: () => false,
    onPanResponderTerminate: () => endSwipe((row) => row.cancel()),
  });

  return {
    panHandlers,
    rowSwipe,
    /** Called when the row unmounts. */
    leave() {
      endSwipe((row) => row.cancel());
      setScrollLocked(false);
      if (swipeableManager.getActiveSwipeable() === swipeable) swipeableManager.recenterAndSetSwipeable();
    },
  };
}
