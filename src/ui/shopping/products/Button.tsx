import { Pressable, StyleSheet, View } from 'react-native';
import { useIntendedPress } from '~/ui/kit/intendedTaps';
import { Text } from '~/ui/kit/text/Text';
import { touchTargetFor } from '~/ui/kit/touchTarget';

export const COLORS = { YELLOW: '#FFD378', GREY: '#E7E9EC' } as const;

type Props = { color: string; size?: number; children: string; testID: string; onPress: () => void };

/** A button in the style of the marketplace's cart. */
export const Button = ({ color, size = 14, children, testID, onPress }: Props) => (
  <Pressable style={styles.touchArea} accessibilityRole="button" testID={testID} {...useIntendedPress(onPress)}>
    <View style={[styles.box, { padding: size / 2, backgroundColor: color }]}>
      <Text style={[styles.label, { fontSize: size, lineHeight: size + 4 }]} testID={`${testID}_TEXT`}>
        {children}
      </Text>
    </View>
  </Pressable>
);

const styles = StyleSheet.create({
  touchArea: touchTargetFor(44, 34),
  box: { alignItems: 'center', borderWidth: 1, borderColor: 'rgba(0, 0, 0, 0.5)', borderRadius: 4 },
  label: { paddingHorizontal: 6, color: 'black', textAlign: 'center' },
});
