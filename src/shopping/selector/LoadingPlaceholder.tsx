import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { DEFAULT_SKELETON_CARD_OUTER_WIDTH, numbersTo, StoreInformationCardSkeleton } from '~/stores/skeletons';
import { clipped } from '~/uikit/clipped';
import { Skeleton, SkeletonBlock } from '~/uikit/Skeleton';
import { edge } from './look';

/** Stands in for the whole selector while its places are read. */
export const LoadingPlaceholder = () => (
  <View style={styles.page}>
    <Skeleton style={styles.lines}>
      <SkeletonBlock style={styles.title} />
      <SkeletonBlock style={styles.text} />
    </Skeleton>
    <CardPlaceholders />
    <Skeleton style={styles.lines}>
      <SkeletonBlock style={styles.link} />
    </Skeleton>
  </View>
);

/** A row of cards that are still to come: one more than the window shows. */
export function CardPlaceholders() {
  const count = Math.floor(useWindowDimensions().width / DEFAULT_SKELETON_CARD_OUTER_WIDTH) + 1;
  return (
    <View style={[styles.row, clipped]}>
      {numbersTo(count).map((card) => (
        <StoreInformationCardSkeleton key={card} layout="DEFAULT" />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: 14, paddingTop: 17 },
  lines: { gap: 14, marginHorizontal: edge },
  title: { width: '80%', height: 20 },
  text: { height: 12 },
  link: { width: '80%', height: 12 },
  row: { flexDirection: 'row', paddingStart: edge },
});
