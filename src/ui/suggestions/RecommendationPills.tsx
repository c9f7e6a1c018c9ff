import { Image, Pressable, useWindowDimensions, View } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { Font } from '~/resources/themes';
import type { RecommendationItem } from '~/selectors/suggestions/recommendationItems';
import type { RecommendationsVariant } from '~/selectors/suggestions/recommendationsVariant';
import { useIntendedPress } from '~/ui/kit/intendedTaps';
import { TESTID } from '~/ui/kit/testIds';
import { Text } from '~/ui/kit/text/Text';
import { windowStyles } from '~/ui/kit/windowStyles';
import type { EntriesProps } from './RecommendationList';

type Props = EntriesProps & { variant: RecommendationsVariant };

/** Recommendations as small cards. Shows an even number, so that two columns end together. */
export function RecommendationPills({ shown, onPressRecommendation, variant }: Props) {
  const styles = getStyles(useWindowDimensions());
  return (
    <View style={styles.pills}>
      {shown.slice(0, shown.length - (shown.length % 2)).map((item) => (
        <Pill key={item.keyword} item={item} variant={variant} onPress={() => onPressRecommendation(item)} />
      ))}
    </View>
  );
}

type PillProps = { item: RecommendationItem; variant: RecommendationsVariant; onPress: () => void };

function Pill({ item, variant, onPress }: PillProps) {
  const { ACCESSIBILITY_BUTTON, ACCESSIBILITY_DOUBLE_TAP_ADD } = getLocalizedConstants();
  const { keyword } = item;
  const styles = getStyles(useWindowDimensions());
  const { isTwoColumns, hasImages, isEndless } = variant;
  const width = isTwoColumns ? (isEndless ? styles.endlessColumn : styles.column) : styles.row;
  return (
    <Pressable
      style={[styles.pill, width]}
      accessibilityRole="button"
      accessibilityLabel={`${keyword} - ${ACCESSIBILITY_BUTTON} - ${ACCESSIBILITY_DOUBLE_TAP_ADD}`}
      testID={TESTID.RECOMMENDATION_CONTAINER}
      {...useIntendedPress(onPress)}
    >
      {hasImages && <ItemImage item={item} />}
      <Text
        style={[styles.keyword, isTwoColumns && styles.columnKeyword]}
        numberOfLines={isTwoColumns ? 2 : 1}
        allowFontScaling={!isTwoColumns}
      >
        {keyword}
      </Text>
    </Pressable>
  );
}

/** Shows the first letter of the name if there is no image. */
function ItemImage({ item: { imageUri, keyword } }: { item: RecommendationItem }) {
  const styles = getStyles(useWindowDimensions());
  if (imageUri) return <Image source={{ uri: imageUri }} style={styles.image} />;
  return (
    <Text style={styles.letter} allowFontScaling={false}>
      {keyword.match(/[a-z]/i)?.[0] ?? '#'}
    </Text>
  );
}

const sideMargin = 11;
const getStyles = windowStyles((theme, { ofWidth }) => ({
  pills: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 7, paddingHorizontal: sideMargin },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    minHeight: 44,
    marginBottom: 10,
    paddingVertical: 2,
    borderRadius: 5,
    backgroundColor: theme.backgroundColor,
    boxShadow: '0 1px 3px rgba(0, 0, 0, 0.1)',
  },
  row: { flexBasis: ofWidth(1 / 1.2), flexGrow: 1 },
  column: { flexBasis: ofWidth(1 / 2.5), flexGrow: 1 },
  endlessColumn: { flexBasis: ofWidth(1 / 2.2) },
  image: { alignSelf: 'flex-start', width: 50, height: 40, marginStart: 5, resizeMode: 'contain' },
  letter: {
    alignSelf: 'flex-start',
    color: theme.keywordImageTextColor,
    fontFamily: Font.fontFamily.CORVANE_TESSEL,
    fontSize: 24,
    lineHeight: 40,
  },
  keyword: {
    flexShrink: 1,
    paddingHorizontal: 8,
    color: theme.primaryTextColor,
    fontFamily: theme.fontFamilyBold,
    lineHeight: 20,
  },
  columnKeyword: { fontSize: 11, lineHeight: 14 },
}));
