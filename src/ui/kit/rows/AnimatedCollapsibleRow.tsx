import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, View } from 'react-native';
import { clipped } from '~/ui/kit/crossPlatform/clipped';
import { useLatest } from '~/ui/kit/useLatest';

/** Called when a row above the list has changed its height. */
export type HeightListener = (isVisible: boolean, height: number) => void;

type Props = { visible: boolean; onHeightChange?: HeightListener | undefined; children: ReactNode };

const COLLAPSE_DURATION_MS = 200;

/** A row that collapses and expands. While expanded, it has the height of its content. */
export function AnimatedCollapsibleRow({ visible, onHeightChange, children }: Props) {
  const [progress] = useState(() => new Animated.Value(visible ? 1 : 0));
  const [height, setHeight] = useState(0);
  const [wasVisible, setWasVisible] = useState(visible);
  const [isAnimating, setIsAnimating] = useState(false);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    setIsAnimating(true);
  }

  useEffect(() => {
    if (!isAnimating) return;
    const easing = Easing.inOut(Easing.ease);
    Animated.timing(progress, {
      toValue: visible ? 1 : 0,
      duration: COLLAPSE_DURATION_MS,
      easing,
      useNativeDriver: false,
    }).start(({ finished }) => finished && setIsAnimating(false));
  }, [progress, visible, isAnimating]);

  const latest = useLatest(onHeightChange);
  const currentHeight = visible ? height : 0;
  useEffect(() => {
    if (!isAnimating) latest.current?.(visible, currentHeight);
  }, [latest, visible, currentHeight, isAnimating]);

  if (!visible && !isAnimating) return null;
  return (
    <Animated.View style={isAnimating && [clipped, { height: Animated.multiply(progress, height) }]}>
      <View onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>{children}</View>
    </Animated.View>
  );
}
