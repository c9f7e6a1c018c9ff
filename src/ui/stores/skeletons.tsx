/** Placeholders for store cards during a search. */
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { themed } from '~/resources/themed';
import { Skeleton, SkeletonBlock } from '~/ui/kit/Skeleton';
import type { STORE_INFORMATION_CARD_LAYOUTS } from './StoreInformationCard';

/** Size of a card with its margins, in a horizontal and in a vertical list. */
export const DEFAULT_SKELETON_CARD_OUTER_WIDTH = 206;
/**
 * The page skeleton divides the window height by this to choose its number of cards, so a smaller
 * value draws more of them.
 */
export const WIDE_SKELETON_CARD_OUTER_HEIGHT = 166;

/**
 * The names serve only as React keys. Without "as const" the widths would widen to string, which
 * the type of a style's width doesn't accept.
 */
const lineWidths = Object.entries({ name: '60%', distance: '80%', street: '30%', city: '40%', hours: '80%' } as const);

export const StoreInformationCardSkeleton = ({ layout }: { layout: keyof typeof STORE_INFORMATION_CARD_LAYOUTS }) => (
  <View style={layout === 'WIDE' ? staticStyles.wide : staticStyles.narrow}>
    <Skeleton style={styles().card}>
      <SkeletonBlock style={staticStyles.image} />
      <View style={staticStyles.lines}>
        {lineWidths.map(([line, width]) => (
          <SkeletonBlock key={line} style={{ width, height: 10 }} />
        ))}
      </View>
    </Skeleton>
  </View>
);

/**
 * Counts from zero: range(3) is [0, 1, 2], and range(0) is empty.
 */
export const range = (count: number) => Array.from({ length: count }, (_, index) => index);

/** Fills the page of stores until the first search has ended. */
export function GeofencingStoreListSkeleton() {
  // The hook renders again when the window changes, so the number of cards follows a rotation.
  const { height } = useWindowDimensions();
  // A height of 800 holds four whole cards, and one less makes three. Below 166 the subtraction
  // would give -1, which the maximum raises to 0.
  const count = Math.max(0, Math.floor(height / WIDE_SKELETON_CARD_OUTER_HEIGHT) - 1);
  return (
    <>
      <Skeleton style={staticStyles.heading}>
        <SkeletonBlock style={{ width: '80%', height: 12 }} />
        <SkeletonBlock style={{ width: '60%', height: 10 }} />
      </Skeleton>
      <ScrollView contentContainerStyle={staticStyles.column}>
        {range(count).map((card) => (
          <StoreInformationCardSkeleton key={card} layout="WIDE" />
        ))}
      </ScrollView>
    </>
  );
}

/**
 * Only the card's look depends on the theme; the styles that don't are created once, below.
 */
const styles = themed((theme) => ({
  card: {
    flexDirection: 'row',
    gap: 10,
    height: 136,
    padding: 10,
    borderWidth: 2,
    borderColor: theme.storeInfoCardBorderColor,
  },
}));

/**
 * A narrow card takes 196 plus its end margin of 10, which is the 206 of
 * DEFAULT_SKELETON_CARD_OUTER_WIDTH. Change them together.
 */
const staticStyles = StyleSheet.create({
  wide: { marginTop: 10, marginHorizontal: 10 },
  narrow: { width: 196, marginTop: 10, marginEnd: 10 },
  image: { width: 32, height: 32 },
  lines: { flex: 1, gap: 10 },
  heading: { alignItems: 'center', gap: 10, marginTop: 20 },
  column: { paddingBottom: 80 },
});
