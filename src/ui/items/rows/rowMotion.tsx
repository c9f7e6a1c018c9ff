import { Animated, type GestureResponderHandlers, I18nManager, type ViewProps } from 'react-native';
import { FADE_DURATION_MS, type RowMotion, SLIDE_DURATION_MS } from './motion';

type AnimatedMotion = RowMotion & { readonly x: Animated.Value; readonly opacity: Animated.Value };

const flipForRtl = (x: number) => (I18nManager.isRTL ? -x : x);

export function createRowMotion(): AnimatedMotion {
  const x = new Animated.Value(0);
  const opacity = new Animated.Value(1);
  // Without the native driver: it reports the position too late when a finger catches the row.
  const transition = (value: Animated.Value, toValue: number, duration: number, onEnd?: () => void) =>
    Animated.timing(value, { toValue, duration, useNativeDriver: false }).start(
      ({ finished }) => finished && onEnd?.(),
    );
  return {
    x,
    opacity,
    toReadingDirection: flipForRtl,
    place: (to) => x.setValue(flipForRtl(to)),
    slide: (to, onEnd) => transition(x, flipForRtl(to), SLIDE_DURATION_MS, onEnd),
    fade: (to, onEnd) => transition(opacity, to, FADE_DURATION_MS, onEnd),
    stopSlide() {
      let position = 0;
      x.stopAnimation((at) => {
        position = flipForRtl(at);
      });
      return position;
    },
  };
}

export type MovingRowProps = ViewProps & {
  motion: ReturnType<typeof createRowMotion>;
  gestures: GestureResponderHandlers | undefined;
};

export const MovingRow = ({ motion: { x, opacity }, gestures, style, ...others }: MovingRowProps) => (
  <Animated.View {...others} {...gestures} style={[style, { opacity, transform: [{ translateX: x }] }]} />
);
