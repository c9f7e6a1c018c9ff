import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useInsets } from '~/platform/insets';

/** Fills the screen, and keeps its content clear of clock, notch and home indicator. */
export function SafeArea({ testID, children }: { testID?: string; children: ReactNode }) {
  const { top, right, bottom, left } = useInsets();
  const edges = { paddingTop: top, paddingRight: right, paddingBottom: bottom, paddingLeft: left };
  return (
    <View style={[styles.screen, edges]} testID={testID}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: 'white' } });
