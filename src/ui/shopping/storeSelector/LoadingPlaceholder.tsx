import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { clipped } from '~/ui/kit/crossPlatform/clipped';
import { Skeleton, SkeletonBlock } from '~/ui/kit/Skeleton';
import { DEFAULT_SKELETON_CARD_OUTER_WIDTH, range, StoreInformationCardSkeleton } from '~/ui/stores/skeletons';
import { sideMargin } from './designTokens';

/** Replaces the whole selector while its locations are loading. */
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

/** A row of placeholder cards, one more than fit the window. */
export function CardPlaceholders() {
  const count = Math.floor(useWindowDimensions().width / DEFAULT_SKELETON_CARD_OUTER_WIDTH) + 1;
  return (
    <View style={[styles.row, clipped]}>
      {range(count).map((card) => (
        <StoreInformationCardSkeleton key={card} layout="DEFAULT" />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: 14, paddingTop: 17 },
  lines: { gap: 14, marginHorizontal: sideMargin },
  title: { width: '80%', height: 20 },
  text: { height: 12 },
  link: { width: '80%', height: 12 },
  row: { flexDirection: 'row', paddingStart: sideMargin },
});
