import { useEffect, useRef, useState } from 'react';
import { Animated, PanResponder, type RefreshControlProps, StyleSheet, View } from 'react-native';
import { preventScrollRef } from './crossPlatform/preventScrollRef';
import { PlatformProgressIndicator } from './ProgressIndicator';
import { useLatest } from './useLatest';

/** How far, in points, the list must be pulled down to refresh. The finger moves twice as far. */
const REFRESH_DISTANCE = 60;

/** Replaces the native `RefreshControl`, which browsers lack. */
export function PullToRefresh({ refreshing, onRefresh, style, children }: RefreshControlProps) {
  const latest = useLatest({ refreshing, onRefresh });
  const list = useRef<View>(null);
  const [distance] = useState(() => new Animated.Value(0));
  const [{ panHandlers, ref }] = useState(() => {
    const settle = () => animateToRest(distance, latest.current.refreshing);
    const isPull = ({ dx, dy }: { dx: number; dy: number }) => dy > Math.abs(dx) && isAtTop(list.current);
    const { panHandlers } = PanResponder.create({
      onMoveShouldSetPanResponder: (_event, drag) => isPull(drag),
      onPanResponderMove: (_event, { dy }) => distance.setValue(Math.max(0, dy / 2)),
      onPanResponderRelease(_event, { dy }) {
        if (dy / 2 >= REFRESH_DISTANCE) latest.current.onRefresh?.();
        settle();
      },
      onPanResponderTerminationRequest: () => false,
      onPanResponderTerminate: settle,
    });
    return { panHandlers, ref: preventScrollRef(isPull) };
  });
  useEffect(() => animateToRest(distance, refreshing), [distance, refreshing]);

  const opacity = distance.interpolate({
    inputRange: [0, REFRESH_DISTANCE],
    outputRange: [0, 1],
    extrapolate: 'clamp',
  });
  return (
    <View ref={ref} style={[style, styles.frame]} {...panHandlers}>
      <Animated.View style={[styles.indicator, { opacity }]} aria-hidden={!refreshing}>
        <PlatformProgressIndicator />
      </Animated.View>
      <Animated.View ref={list} style={[styles.list, { transform: [{ translateY: distance }] }]}>
        {children}
      </Animated.View>
    </View>
  );
}

const animateToRest = (distance: Animated.Value, isRefreshing: boolean) =>
  Animated.timing(distance, {
    toValue: isRefreshing ? REFRESH_DISTANCE : 0,
    duration: 200,
    useNativeDriver: false,
  }).start();

const isAtTop = (list: View | null) => list instanceof HTMLElement && list.firstElementChild?.scrollTop === 0;

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  indicator: { position: 'absolute', top: 0, start: 0, end: 0, height: REFRESH_DISTANCE, justifyContent: 'center' },
  list: { flex: 1 },
});
