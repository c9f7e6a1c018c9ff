import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '~/ui/kit/text/Text';

/** One or more variants of a component, under their name. */
export const Example = ({ name, children }: { name: string; children: ReactNode }) => (
  <View style={styles.example}>
    <Text style={styles.name}>{name}</Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  example: { paddingVertical: 8, borderTopWidth: 1, borderColor: '#eeeeee' },
  name: { paddingHorizontal: 16, paddingBottom: 8, color: '#6c7778', fontSize: 11, lineHeight: 14 },
});
