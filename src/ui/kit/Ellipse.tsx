import { View } from 'react-native';
import { themed } from '~/resources/themed';

/** The "•••" of menus. Drawn, since the bullets of most typefaces are smaller than a weak colour can bear. */
export const Ellipse = () => (
  <View style={styles().dots}>
    <View style={styles().dot} />
    <View style={styles().dot} />
    <View style={styles().dot} />
  </View>
);

const styles = themed((theme) => ({
  dots: { flexDirection: 'row', gap: 3.5 },
  dot: { width: 4, height: 4, borderRadius: 2, backgroundColor: theme.ellipseColor },
}));
