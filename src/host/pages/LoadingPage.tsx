import { StyleSheet, View } from 'react-native';
import { COLORS } from './brandStyles';
import { HostText } from './HostText';

export function LoadingPage() {
  return (
    <View style={styles.page}>
      <HostText style={styles.text}>Loading...</HostText>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { color: COLORS.black, fontSize: 16, lineHeight: 24 },
});
