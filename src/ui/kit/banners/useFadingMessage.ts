import { useMemo, useRef, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { hasNativeDriver } from '../crossPlatform/nativeDriver';
import { useTimer } from '../useTimer';

type FadingMessage<T> = {
  shown: T | undefined;
  opacity: Animated.Value;
  /** Returns a function that hides this message, but not a later one. */
  show(next: T): () => void;
  hide(): void;
};

/** A message that fades in, stays and fades out. The next one replaces it and stays for its full time. */
export function useFadingMessage<T extends object>(
  fadeDurationMs: number,
  visibleDurationMs: number,
): FadingMessage<T> {
  const [shown, setShown] = useState<T>();
  const latest = useRef<T>(undefined);
  const [opacity] = useState(() => new Animated.Value(0));
  const timer = useTimer();

  const operations = useMemo(() => {
    const fadeTo = (toValue: number) =>
      Animated.timing(opacity, {
        toValue,
        duration: fadeDurationMs,
        easing: Easing.ease,
        useNativeDriver: hasNativeDriver,
      });
    function hide() {
      timer.stop();
      opacity.stopAnimation();
      opacity.setValue(0);
      setShown(undefined);
    }
    function show(next: T) {
      latest.current = next;
      setShown(next);
      fadeTo(1).start();
      timer.start(() => fadeTo(0).start(({ finished }) => finished && hide()), fadeDurationMs + visibleDurationMs);
      return () => {
        if (latest.current === next) hide();
      };
    }
    return { show, hide };
  }, [opacity, timer, fadeDurationMs, visibleDurationMs]);

  return { shown, opacity, ...operations };
}
