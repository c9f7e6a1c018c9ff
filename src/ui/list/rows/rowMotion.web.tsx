import { type GestureResponderHandlers, View, type ViewProps, type ViewStyle } from 'react-native';
import { fadeTime, type RowMotion, slideTime } from './motion';

type ElementMotion = RowMotion & { attach(view: unknown): void };

/** The browser itself moves the row: it begins with the next frame, and goes on while the script is busy with the list. */
export function createRowMotion(): ElementMotion {
  let row: HTMLElement | undefined;
  const running = new Map<string, Animation>();

  function glide(property: 'transform' | 'opacity', to: string, options: KeyframeAnimationOptions, onEnd?: () => void) {
    if (!row) return;
    const from = getComputedStyle(row)[property];
    running.get(property)?.cancel();
    row.style[property] = to;
    // The first frame already shows it on its way: the customer sees at once that the press has counted.
    const animation = row.animate({ [property]: [from, to] }, { ...options, delay: -frame });
    running.set(property, animation);
    animation.onfinish = () => onEnd?.();
  }
  const slide = { duration: slideTime + frame, easing: 'ease-out' };
  const fade = { duration: fadeTime + frame, easing: 'ease-in-out' };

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
      running.get('transform')?.cancel();
      return turned(x);
    },
  };
}

const frame = 1000 / 60;

type Props = ViewProps & {
  motion: ReturnType<typeof createRowMotion>;
  gestures: GestureResponderHandlers | undefined;
};

export const MovingRow = ({ motion, gestures, style, ...others }: Props) => (
  <View ref={motion.attach} {...others} {...gestures} style={[style, gestures && sideways]} />
);

// Told beforehand which drags are the row's, the browser scrolls by all others without asking the script.
const sideways = Object.assign<ViewStyle, object>({}, { touchAction: 'pan-y', userSelect: 'none' });
