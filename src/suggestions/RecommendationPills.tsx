import { Image, Pressable, useWindowDimensions, View } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { Font } from '~/resources/themes';
import type { RecommendationsLook } from '~/selectors/suggestions/look';
import type { RecommendationItem } from '~/selectors/suggestions/recommendationItems';
import { Text } from '~/uikit/Text';
import { TESTID } from '~/uikit/testIds';
import { windowStyles } from '~/uikit/windowStyles';
import type { EntriesProps } from './RecommendationList';

type Props = EntriesProps & { look: RecommendationsLook };

/** Recommendations as small cards. They come in pairs: the last one of an odd number waits. */
export function RecommendationPills({ shown, onPressRecommendation, look }: Props) {
  const styles = sized(useWindowDimensions());
  return (
    <View style={styles.pills}>
      {shown.slice(0, shown.length - (shown.length % 2)).map((item) => (
        <Pill key={item.keyword} item={item} look={look} onPress={() => onPressRecommendation(item)} />
      ))}
    </View>
  );
}

type PillProps = { item: RecommendationItem; look: RecommendationsLook; onPress: () => void };

function Pill({ item, look, onPress }: PillProps) {
  const { ACCESSIBILITY_BUTTON, ACCESSIBILITY_DOUBLE_TAP_ADD } = getLocalizedConstants();
  const { keyword } = item;
  const styles = sized(useWindowDimensions());
  const { isTwoColumns, hasImages, isEndless } = look;
  const width = isTwoColumns ? (isEndless ? styles.endlessColumn : styles.column) : styles.row;
  return (
    <Pressable
      style={[styles.pill, width]}
      accessibilityRole="button"
      accessibilityLabel={`${keyword} - ${ACCESSIBILITY_BUTTON} - ${ACCESSIBILITY_DOUBLE_TAP_ADD}`}
      testID={TESTID.RECOMMENDATION_CONTAINER}
      onPress={onPress}
    >
      {hasImages && <Picture item={item} />}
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

/** Where there is no picture, the first letter of the name stands for it. */
function Picture({ item: { imageUri, keyword } }: { item: RecommendationItem }) {
  const styles = sized(useWindowDimensions());
  if (imageUri) return <Image source={{ uri: imageUri }} style={styles.picture} />;
  return (
    <Text style={styles.letter} allowFontScaling={false}>
      {keyword.match(/[a-z]/i)?.[0] ?? '#'}
    </Text>
  );
}

const edge = 11;
const sized = windowStyles((theme, { ofWidth }) => ({
  pills: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 7, paddingHorizontal: edge },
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
  picture: { alignSelf: 'flex-start', width: 50, height: 40, marginStart: 5, resizeMode: 'contain' },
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
