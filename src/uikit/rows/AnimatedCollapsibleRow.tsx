import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, View } from 'react-native';
import { clipped } from '~/uikit/clipped';
import { useLatest } from '~/uikit/useLatest';

/** Is told how high a row above the list has become. */
export type HeightListener = (isVisible: boolean, height: number) => void;

type Props = { visible: boolean; onHeightChange?: HeightListener | undefined; children: ReactNode };

const foldTime = 200;

/** A row that folds away and comes back. While it is open its content decides how high it is. */
export function AnimatedCollapsibleRow({ visible, onHeightChange, children }: Props) {
  const [share] = useState(() => new Animated.Value(visible ? 1 : 0));
  const [height, setHeight] = useState(0);
  const [wasVisible, setWasVisible] = useState(visible);
  const [isMoving, setIsMoving] = useState(false);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    setIsMoving(true);
  }

  useEffect(() => {
    if (!isMoving) return;
    const easing = Easing.inOut(Easing.ease);
    Animated.timing(share, { toValue: visible ? 1 : 0, duration: foldTime, easing, useNativeDriver: false }).start(
      ({ finished }) => finished && setIsMoving(false),
    );
  }, [share, visible, isMoving]);

  const latest = useLatest(onHeightChange);
  const present = visible ? height : 0;
  useEffect(() => {
    if (!isMoving) latest.current?.(visible, present);
  }, [latest, visible, present, isMoving]);

  if (!visible && !isMoving) return null;
  return (
    <Animated.View style={isMoving && [clipped, { height: Animated.multiply(share, height) }]}>
      <View onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>{children}</View>
    </Animated.View>
  );
}
