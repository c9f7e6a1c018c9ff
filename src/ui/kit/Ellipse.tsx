import { View } from 'react-native';
import { themed } from '~/resources/themed';

/** The "•••" of menu buttons. Made of views: most fonts have bullets too small to be visible in this light color. */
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
