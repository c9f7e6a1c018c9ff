import { type GestureResponderHandlers, View, type ViewProps, type ViewStyle } from 'react-native';
import type { TimerHandle } from '~/platform/ports';
import { systemTimers } from '~/platform/time';
import { fadeTime, type RowMotion, slideTime } from './motion';

type ElementMotion = RowMotion & { attach(view: unknown): void };

type Glide = {
  readonly duration: number;
  readonly easing: string;
  /** How long before its end what follows begins. */
  readonly lead: number;
};

const frame = 1000 / 60;
const slide: Glide = { duration: slideTime, easing: 'ease-out', lead: 0 };
// The list takes about as long to close the gap. Nothing of the row can be seen any more by then.
const fade: Glide = { duration: fadeTime, easing: 'ease-in-out', lead: 2 * frame };

/** The browser itself moves the row: it begins with the next frame, and goes on while the script is busy with the list. */
export function createRowMotion(): ElementMotion {
  let row: HTMLElement | undefined;
  const running = new Map<string, { animation: Animation; end: TimerHandle }>();

  function stop(property: string) {
    const glide = running.get(property);
    glide?.animation.cancel();
    systemTimers.clear(glide?.end);
  }
  function glide(property: 'transform' | 'opacity', to: string, { duration, easing, lead }: Glide, onEnd = () => {}) {
    if (!row) return;
    const from = getComputedStyle(row)[property];
    stop(property);
    row.style[property] = to;
    // The first frame already shows it on its way: the customer sees at once that the press has counted.
    const timing = { duration: duration + frame, delay: -frame, easing };
    const animation = row.animate({ [property]: [from, to] }, timing);
    running.set(property, { animation, end: systemTimers.set(onEnd, duration - lead) });
  }

  const turned = (x: number) => (row && getComputedStyle(row).direction === 'rtl' ? -x : x);
  const translated = (x: number) => `translateX(${turned(x)}px)`;

  return {
    attach(view) {
      row = view instanceof HTMLElement ? view : undefined;
    },
    read: turned,
    place(x) {
      if (row) row.style.transform = translated(x);
    },
    slide: (x, onEnd) => glide('transform', translated(x), slide, onEnd),
    fade: (opacity, onEnd) => glide('opacity', String(opacity), fade, onEnd),
    halt() {
      const x = row ? new DOMMatrix(getComputedStyle(row).transform).m41 : 0;
      stop('transform');
      return turned(x);
    },
  };
}

type Props = ViewProps & {
  motion: ReturnType<typeof createRowMotion>;
  gestures: GestureResponderHandlers | undefined;
};

export const MovingRow = ({ motion, gestures, style, ...others }: Props) => (
  <View ref={motion.attach} {...others} {...gestures} style={[style, gestures && sideways]} />
);

// Told beforehand which drags are the row's, the browser scrolls by all others without asking the script.
const sideways = Object.assign<ViewStyle, object>({}, { touchAction: 'pan-y', userSelect: 'none' });
