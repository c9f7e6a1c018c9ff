import { Pressable, View } from 'react-native';
import { themed } from '~/resources/themed';
import type { RecommendationItem } from '~/selectors/suggestions/recommendationItems';
import { useIntendedPress } from '~/ui/kit/intendedTaps';
import { Text } from '~/ui/kit/text/Text';

export type EntriesProps = {
  shown: readonly RecommendationItem[];
  onPressRecommendation: (item: RecommendationItem) => void;
};

/** Recommendations as a list of rows. */
export const RecommendationList = ({ shown, onPressRecommendation }: EntriesProps) =>
  shown.map((item) => (
    <RecommendationRow key={item.keyword} keyword={item.keyword} onPress={() => onPressRecommendation(item)} />
  ));

const RecommendationRow = ({ keyword, onPress }: { keyword: string; onPress: () => void }) => (
  <View style={styles().row}>
    <Pressable accessibilityRole="button" {...useIntendedPress(onPress)}>
      <Text style={styles().keyword}>{`+ ${keyword}`}</Text>
    </Pressable>
  </View>
);

const styles = themed((theme) => ({
  row: { marginHorizontal: 16, borderBottomWidth: 1, borderBottomColor: theme.borderColor },
  keyword: {
    marginHorizontal: -1, // The text starts one point before the line below it.
    paddingVertical: 10,
    color: theme.primaryTextColor,
    fontFamily: theme.fontFamilyBold,
    fontSize: 15,
    lineHeight: 24,
  },
}));
