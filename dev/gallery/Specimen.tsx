import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '~/uikit/Text';

/** One widget in one of its looks. */
export const Specimen = ({ name, children }: { name: string; children: ReactNode }) => (
  <View style={styles.specimen}>
    <Text style={styles.name}>{name}</Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  specimen: { paddingVertical: 8, borderTopWidth: 1, borderColor: '#eeeeee' },
  name: { paddingHorizontal: 16, paddingBottom: 8, color: '#6c7778', fontSize: 11, lineHeight: 14 },
});
