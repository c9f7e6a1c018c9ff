import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { rowAccessibilityLabel } from './accessibilityLabels';
import { Text } from './text/Text';
import { MAX_TEXT_SCALE, useTextSizeFactor } from './text/textSizeFactor';

export const InstructionList = memo(function InstructionList({ lists }: { lists: readonly string[] }) {
  const diameter = 25 * useTextSizeFactor(MAX_TEXT_SCALE);
  const circle = { width: diameter, height: diameter, borderRadius: diameter / 2 };
  return (
    <View style={styles.list} role="list">
      {lists.map((text, index) => (
        <View
          key={text}
          style={styles.row}
          accessible
          role="listitem"
          accessibilityLabel={rowAccessibilityLabel(index, lists.length, text)}
        >
          <View style={[styles.circle, circle]} aria-hidden>
            <Text style={styles.number}>{index + 1}</Text>
          </View>
          <Text style={styles.text} aria-hidden>
            {text}
          </Text>
        </View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  list: { width: '100%' },
  row: { flexDirection: 'row', alignItems: 'center', marginBottom: 12 },
  circle: { alignItems: 'center', justifyContent: 'center', backgroundColor: '#EFF0F0' },
  number: { lineHeight: 18 },
  text: { flex: 1, marginStart: 10, fontSize: 16, lineHeight: 20 },
});
