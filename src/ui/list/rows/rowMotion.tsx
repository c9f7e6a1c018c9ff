import { Animated, type GestureResponderHandlers, I18nManager, type ViewProps } from 'react-native';
import { fadeTime, type RowMotion, slideTime } from './motion';

type AnimatedMotion = RowMotion & { readonly x: Animated.Value; readonly opacity: Animated.Value };

const turned = (x: number) => (I18nManager.isRTL ? -x : x);

export function createRowMotion(): AnimatedMotion {
  const x = new Animated.Value(0);
  const opacity = new Animated.Value(1);
  // The platform's own driver would tell only later where a finger has caught the row.
  const glide = (value: Animated.Value, toValue: number, duration: number, onEnd?: () => void) =>
    Animated.timing(value, { toValue, duration, useNativeDriver: false }).start(
      ({ finished }) => finished && onEnd?.(),
    );
  return {
    x,
    opacity,
    read: turned,
    place: (to) => x.setValue(turned(to)),
    slide: (to, onEnd) => glide(x, turned(to), slideTime, onEnd),
    fade: (to, onEnd) => glide(opacity, to, fadeTime, onEnd),
    halt() {
      let place = 0;
      x.stopAnimation((at) => {
        place = turned(at);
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
