/**
 * Finds the control that a tap was meant for. Customers decide where to tap about 300 ms before the finger arrives. If
 * the controls move in this time, such as the rows below a completed item, the finger lands on another one. The tap then
 * counts for the control that was there before, and a swipe moves the row of that control.
 */
import { Component, createContext, useContext, useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';
import type { Clock, Unsubscribe } from '~/platform/interfaces';
import { isWithin, systemClock } from '~/platform/time';
import { type Box, boxOf, onTouch, type Point } from './crossPlatform/onTouch';
import { useLatest } from './useLatest';

const REACTION_TIME_MS = 300;
/** Without a limit, a screen reader could press the control on which the last scroll began. */
const MAX_TOUCH_MS = 1000;

/** Moves a row sideways with the finger. */
export type RowSwipe = {
  canStart(): boolean;
  start(): void;
  move(dx: number): void;
  release(dx: number, speed: number): void;
  cancel(): void;
};

type Control = {
  getBox(): Box | undefined;
  /** Returns what the control does if the customer decides now to tap it. */
  getAction(): () => void;
  /** Whether its row is about to leave the list. */
  isLeaving(): boolean;
  /** Whether its action can't be undone. */
  readonly isFinal: boolean;
  /** `undefined` outside of a row that can be swiped. */
  readonly rowSwipe?: RowSwipe | undefined;
};
type Target = { readonly control: Control; readonly action: () => void };
type Touch = { readonly at: number; readonly touched: Control; readonly intended: Target | undefined };
type Position = Target & { readonly box: Box | undefined; readonly isLeaving: boolean };

export type IntendedTaps = ReturnType<typeof createIntendedTaps>;

/** For controls that move together, such as those of a list. */
export function createIntendedTaps(clock: Clock = systemClock) {
  const controls = new Set<Control>();
  let history: readonly { readonly at: number; readonly positions: readonly Position[] }[] = [];
  let touch: Touch | undefined;

  const recentHistory = () => history.filter(({ at }) => isWithin(REACTION_TIME_MS, at, clock));

  /** Returns `undefined` if the tap should be ignored. */
  function findIntended(touched: Control, finger: Point): Target | undefined {
    const records = recentHistory();
    const before = records.flatMap(({ positions }) => positions).find(({ box }) => box && contains(box, finger));
    // A customer doesn't choose a row that is about to leave, but the one that takes its place.
    const intended = !before || before.isLeaving ? targetOf(touched) : before;
    // The customer must have seen that a tap here can't be undone.
    const isFinal = touched.isFinal || intended.control.isFinal;
    return isFinal && records.length > 0 && before?.control !== touched ? undefined : intended;
  }

  /**
   * In browsers, a press hits another control than the touch did if the controls have moved in between. An animation
   * that moves them may have begun before the touch.
   */
  const isPressOf = ({ at, touched }: Touch, pressed: Control) =>
    isWithin(MAX_TOUCH_MS, at, clock) &&
    (touched === pressed || history.some((record) => record.at >= at - REACTION_TIME_MS));

  return {
    register(control: Control): Unsubscribe {
      controls.add(control);
      return () => void controls.delete(control);
    },
    /** Call it just before the controls move. */
    recordPositions(): void {
      const positions = Array.from(controls, (control) => ({
        ...targetOf(control),
        box: control.getBox(),
        isLeaving: control.isLeaving(),
      }));
      history = [...recentHistory(), { at: clock.now(), positions }];
    },
    /** Call it when an animation has just moved the controls: no one position was there before. */
    recordMotion(): void {
      history = [...recentHistory(), { at: clock.now(), positions: [] }];
    },
    /** Call it when a finger touches the control. Without `finger`, the press counts for the control itself. */
    touch(control: Control, finger: Point | undefined): void {
      touch = finger && { at: clock.now(), touched: control, intended: findIntended(control, finger) };
    },
    press(control: Control): void {
      const intended = touch && isPressOf(touch, control) ? touch.intended : targetOf(control);
      touch = undefined;
      if (intended && controls.has(intended.control)) intended.action();
    },
    /** Returns the row that a swipe was meant for, if it is still there. `touched` is the one under the finger. */
    findSwiped(touched: RowSwipe): RowSwipe | undefined {
      if (touch?.touched.rowSwipe !== touched || !isWithin(MAX_TOUCH_MS, touch.at, clock)) return touched;
      const control = touch.intended?.control;
      return control && controls.has(control) ? control.rowSwipe : undefined;
    },
  };
}

const targetOf = (control: Control): Target => ({ control, action: control.getAction() });

const contains = ({ x, y, width, height }: Box, point: Point): boolean =>
  point.x >= x && point.x < x + width && point.y >= y && point.y < y + height;

export const IntendedTapsContext = createContext(createIntendedTaps());
/** The swipe of the row that contains a control. */
export const RowSwipeContext = createContext<RowSwipe | undefined>(undefined);

type Options = {
  /** Whether its row is about to leave the list. */
  isLeaving?: boolean;
  /** Whether its action can't be undone. */
  isFinal?: boolean | undefined;
  /** Whether it stays mounted when its content changes. A tap then counts for the content of 300 ms before. */
  isReused?: boolean;
};

/**
 * Returns the props of a control that may move under the finger. Keys and screen readers always press the control
 * itself. Without `onPress`, a tap only counts for the control that was there before.
 */
export function useIntendedPress(onPress: (() => void) | undefined, options: Options = {}) {
  const { isLeaving = false, isFinal = false, isReused = false } = options;
  const taps = useContext(IntendedTapsContext);
  const rowSwipe = useContext(RowSwipeContext);
  const ref = useRef<View>(null);
  const latest = useLatest({ onPress, isLeaving });
  const [press] = useState(() => () => latest.current.onPress?.());
  const [control] = useState<Control>(() => ({
    getBox: () => (latest.current.onPress ? boxOf(ref.current) : undefined),
    getAction: () => (isReused && latest.current.onPress) || press,
    isLeaving: () => latest.current.isLeaving,
    isFinal,
    rowSwipe,
  }));
  useEffect(() => taps.register(control), [taps, control]);
  return {
    ref,
    onPress: () => taps.press(control),
    // Otherwise VoiceOver would tap the middle of the control, as a finger does.
    onAccessibilityTap: press,
    ...onTouch((finger) => taps.touch(control, finger)),
  };
}

/** Records where the controls are just before a change of `causes` moves them. No hook runs at that time. */
export class PositionRecorder extends Component<{ causes: readonly unknown[] }> {
  static override contextType = IntendedTapsContext;
  override getSnapshotBeforeUpdate({ causes }: PositionRecorder['props']): null {
    const taps = this.context as IntendedTaps;
    if (causes.some((cause, index) => cause !== this.props.causes[index])) taps.recordPositions();
    return null;
  }
  /** React requires it next to `getSnapshotBeforeUpdate`. */
  override componentDidUpdate(): void {}
  override render(): null {
    return null;
  }
}
