import { useWindowDimensions, View } from 'react-native';
import { themed } from '~/resources/themed';
import { Skeleton, SkeletonBlock } from '~/uikit/Skeleton';
import { colours, edge } from './look';

const WIDTH = 196;
const GAP = 10;

/** Stands in for the whole selector while its places are read. */
export const LoadingPlaceholder = () => (
  <Skeleton style={styles().page}>
    <SkeletonBlock style={styles().title} />
    <SkeletonBlock style={styles().text} />
    <CardPlaceholders />
    <SkeletonBlock style={styles().link} />
  </Skeleton>
);

/** A row of cards that are still to come: one more than the window shows. */
export function CardPlaceholders() {
  const count = Math.floor(useWindowDimensions().width / (WIDTH + GAP)) + 1;
  return (
    <View style={styles().row}>
      {Array.from({ length: count }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: they are all alike.
        <CardPlaceholder key={index} />
      ))}
    </View>
  );
}

const CardPlaceholder = () => (
  <View style={styles().card}>
    <SkeletonBlock style={styles().media} />
    <View style={styles().lines}>
      {(['60%', '80%', '30%', '40%', '80%'] as const).map((width, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two of them are alike, and none ever moves.
        <SkeletonBlock key={index} style={{ width, height: 10 }} />
      ))}
    </View>
  </View>
);

const styles = themed((theme) => ({
  page: { gap: 14, paddingTop: 17 },
  title: { width: '80%', height: 20, marginHorizontal: edge },
  text: { height: 12, marginHorizontal: edge },
  link: { width: '80%', height: 12, marginHorizontal: edge },
  row: { flexDirection: 'row', gap: GAP, paddingHorizontal: edge, overflow: 'hidden' },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    width: WIDTH,
    height: 136,
    padding: 12,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: colours.lightGray,
    backgroundColor: theme.backgroundColor,
  },
  media: { width: 44, height: 44 },
  lines: { flex: 1, gap: 9 },
}));
