import { Animated, type GestureResponderHandlers, I18nManager, type ViewProps } from 'react-native';
import { FADE_DURATION_MS, type RowMotion, SLIDE_DURATION_MS } from './motion';

type AnimatedMotion = RowMotion & { readonly x: Animated.Value; readonly opacity: Animated.Value };

const flipForRtl = (x: number) => (I18nManager.isRTL ? -x : x);

export function createRowMotion(): AnimatedMotion {
  const x = new Animated.Value(0);
  const opacity = new Animated.Value(1);
  // The platform's own driver would tell only later where a finger has caught the row.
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
      let place = 0;
      x.stopAnimation((at) => {
        place = flipForRtl(at);
      });
      return place;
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
