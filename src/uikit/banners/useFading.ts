import { useMemo, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { hasNativeDriver } from '../nativeDriver';
import { useTimer } from '../useTimer';

type Fading<T> = { shown: T | undefined; opacity: Animated.Value; show(next: T): void; hide(): void };

/** Something that fades in, stays and fades out. What comes next takes its place, with its own full time. */
export function useFading<T extends object>(fadeTime: number, stayTime: number): Fading<T> {
  const [shown, setShown] = useState<T>();
  const [opacity] = useState(() => new Animated.Value(0));
  const timer = useTimer();

  const operations = useMemo(() => {
    const fadeTo = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: fadeTime, easing: Easing.ease, useNativeDriver: hasNativeDriver });
    function hide() {
      timer.stop();
      opacity.stopAnimation();
      opacity.setValue(0);
      setShown(undefined);
    }
    function show(next: T) {
      setShown(next);
      fadeTo(1).start();
      timer.start(() => fadeTo(0).start(({ finished }) => finished && hide()), fadeTime + stayTime);
    }
    return { show, hide };
  }, [opacity, timer, fadeTime, stayTime]);

  return { shown, opacity, ...operations };
}
