import { Pressable, View } from 'react-native';
import { themed } from '~/resources/themed';
import type { RecommendationItem } from '~/selectors/suggestions/recommendationItems';
import { Text } from '~/ui/kit/text/Text';

export type EntriesProps = {
  shown: readonly RecommendationItem[];
  onPressRecommendation: (item: RecommendationItem) => void;
};

/** Recommendations as a list of rows. */
export const RecommendationList = ({ shown, onPressRecommendation }: EntriesProps) =>
  shown.map((item) => (
    <View key={item.keyword} style={styles().row}>
      <Pressable accessibilityRole="button" onPress={() => onPressRecommendation(item)}>
        <Text style={styles().keyword}>{`+ ${item.keyword}`}</Text>
      </Pressable>
    </View>
  ));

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
