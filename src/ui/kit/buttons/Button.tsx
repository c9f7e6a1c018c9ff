import { memo } from 'react';
import { StyleSheet, TouchableOpacity, View } from 'react-native';
import { Text } from '../text/Text';
import { touchTargetFor } from '../touchTarget';

type Props = {
  /** "Primary" has a filled box. All other types are plain text. */
  type: string;
  text: string;
  font: string;
  accessibilityLabel: string;
  onPress: () => void;
};

export const Button = memo(function Button({ type, text, font, accessibilityLabel, onPress }: Props) {
  const isPrimary = type === 'Primary';
  return (
    <TouchableOpacity
      style={isPrimary ? styles.aroundBox : styles.aroundText}
      accessible
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
    >
      <View style={isPrimary && styles.box}>
        <Text style={[styles.text, { fontFamily: font }]}>{text}</Text>
      </View>
    </TouchableOpacity>
  );
});

const styles = StyleSheet.create({
  aroundBox: { width: '100%', ...touchTargetFor(44, 40) },
  aroundText: touchTargetFor(44, 20),
  box: {
    minHeight: 40,
    justifyContent: 'center',
    paddingVertical: 9,
    borderWidth: 1,
    borderColor: '#FCD200',
    borderRadius: 8,
    backgroundColor: '#FFD814',
    boxShadow: '0 1px 2px rgba(213, 217, 217, 0.5)',
  },
  text: { color: '#0F1111', fontSize: 16, lineHeight: 20, textAlign: 'center' },
});
