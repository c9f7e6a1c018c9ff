import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useInsets } from '~/platform/insets';
import { useKeyboardOverlap } from '~/platform/keyboard';
import { ignoreDoubleTaps } from '~/ui/kit/doubleTap';

/** Fills the screen, and keeps its content clear of clock, notch, home indicator and keyboard. */
export function SafeArea({ testID, children }: { testID?: string; children: ReactNode }) {
  const { top, right, bottom, left } = useInsets();
  const screen = useRef<View>(null);
  const covered = useKeyboardOverlap(screen);
  const edges = { paddingTop: top, paddingRight: right, paddingBottom: Math.max(bottom, covered), paddingLeft: left };
  return (
    <View ref={screen} style={[styles.screen, edges]} testID={testID} {...ignoreDoubleTaps}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: 'white' } });
