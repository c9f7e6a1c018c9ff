import { type GestureResponderHandlers, View, type ViewProps, type ViewStyle } from 'react-native';
import type { TimerHandle } from '~/platform/interfaces';
import { systemTimers } from '~/platform/time';
import { FADE_DURATION_MS, type RowMotion, SLIDE_DURATION_MS } from './motion';

type ElementMotion = RowMotion & { attach(view: unknown): void };

type Transition = {
  readonly duration: number;
  readonly easing: string;
  /** How many milliseconds before the end `onEnd` is called. */
  readonly lead: number;
};

const frame = 1000 / 60;
const slide: Transition = { duration: SLIDE_DURATION_MS, easing: 'ease-out', lead: 0 };
// The list takes two frames to close the gap, and the row is invisible by then.
const fade: Transition = { duration: FADE_DURATION_MS, easing: 'ease-in-out', lead: 2 * frame };

/** Lets the browser animate the row: it starts with the next frame, and stays smooth while scripts update the list. */
export function createRowMotion(): ElementMotion {
  let row: HTMLElement | undefined;
  const running = new Map<string, { animation: Animation; end: TimerHandle }>();

  function stop(property: string) {
    const transition = running.get(property);
    transition?.animation.cancel();
    systemTimers.clear(transition?.end);
  }
  function transition(
    property: 'transform' | 'opacity',
    to: string,
    { duration, easing, lead }: Transition,
    onEnd = () => {},
  ) {
    if (!row) return;
    const from = getComputedStyle(row)[property];
    stop(property);
    row.style[property] = to;
    // Start one frame in, so that the first frame already shows a response to the tap.
    const timing = { duration: duration + frame, delay: -frame, easing };
    const animation = row.animate({ [property]: [from, to] }, timing);
    running.set(property, { animation, end: systemTimers.set(onEnd, duration - lead) });
  }

  const flipForRtl = (x: number) => (row && getComputedStyle(row).direction === 'rtl' ? -x : x);
  const toTransform = (x: number) => `translateX(${flipForRtl(x)}px)`;

  return {
    attach(view) {
      row = view instanceof HTMLElement ? view : undefined;
    },
    toReadingDirection: flipForRtl,
    place(x) {
      if (row) row.style.transform = toTransform(x);
    },
    slide: (x, onEnd) => transition('transform', toTransform(x), slide, onEnd),
    fade: (opacity, onEnd) => transition('opacity', String(opacity), fade, onEnd),
    stopSlide() {
      const x = row ? new DOMMatrix(getComputedStyle(row).transform).m41 : 0;
      stop('transform');
      return flipForRtl(x);
    },
  };
}

type Props = ViewProps & {
  motion: ReturnType<typeof createRowMotion>;
  gestures: GestureResponderHandlers | undefined;
};

export const MovingRow = ({ motion, gestures, style, ...others }: Props) => (
  <View ref={motion.attach} {...others} {...gestures} style={[style, gestures && swipeableStyle]} />
);

// Claims only sideways drags, so that the browser scrolls without waiting for scripts.
const swipeableStyle = Object.assign<ViewStyle, object>({}, { touchAction: 'pan-y', userSelect: 'none' });
