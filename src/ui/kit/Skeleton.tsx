import type { ReactNode } from 'react';
import { useEffect, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { hasNativeDriver } from './crossPlatform/nativeDriver';

const FADE_DURATION_MS = 700;

/** Pulses its children, the placeholders for content that is still loading. */
export function Skeleton({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const [opacity] = useState(() => new Animated.Value(1));
  useEffect(() => {
    const to = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: FADE_DURATION_MS, useNativeDriver: hasNativeDriver });
    const fading = Animated.loop(Animated.sequence([to(0.4), to(1)]));
    fading.start();
    return () => fading.stop();
  }, [opacity]);
  return (
    <Animated.View style={[style, { opacity }]} aria-hidden>
      {children}
    </Animated.View>
  );
}

/** The placeholder for a line of text or an image. */
export const SkeletonBlock = ({ style }: { style: StyleProp<ViewStyle> }) => (
  <Animated.View style={[styles.block, style]} />
);

const styles = StyleSheet.create({ block: { borderRadius: 3, backgroundColor: '#e4e7e8' } });
