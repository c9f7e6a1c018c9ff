import { StyleSheet, TouchableOpacity } from 'react-native';
import { Text } from '../Text';

type Props = {
  /** Only "Primary" buttons have a box. */
  type: string;
  text: string;
  font: string;
  accessibilityLabel: string;
  onPress: () => void;
};

export function Button({ type, text, font, accessibilityLabel, onPress }: Props) {
  return (
    <TouchableOpacity
      style={[styles.touchArea, type === 'Primary' && styles.primary]}
      accessible
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
    >
      <Text style={[styles.text, { fontFamily: font }]}>{text}</Text>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  touchArea: { minHeight: 44, justifyContent: 'center' },
  primary: {
    width: '100%',
    minHeight: 40,
    alignItems: 'center',
    borderWidth: 1,
    borderColor: '#FCD200',
    borderRadius: 8,
    backgroundColor: '#FFD814',
    boxShadow: '0 1px 2px rgba(213, 217, 217, 0.5)',
  },
  text: { color: '#0F1111', fontSize: 16, lineHeight: 20, textAlign: 'center' },
});
