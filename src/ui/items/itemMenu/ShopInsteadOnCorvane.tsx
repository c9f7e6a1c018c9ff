import { View } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { BlockButton } from '~/ui/kit/buttons/coreButtons';
import { Text } from '~/ui/kit/text/Text';

/** Says that nothing was found for an item, and offers to shop for it at the marketplace. */
export function ShopInsteadOnCorvane({ keyword, onPress }: { keyword: string; onPress: () => void }) {
  const { NO_RESULTS_FOR, SHOP_INSTEAD_ON_CORVANE } = getLocalizedConstants();
  return (
    <View style={styles().block}>
      <Text style={styles().text} numberOfLines={2}>
        {`${NO_RESULTS_FOR} ${keyword}`}
      </Text>
      <BlockButton text={SHOP_INSTEAD_ON_CORVANE} onPress={onPress} />
    </View>
  );
}

const styles = themed((theme) => ({
  block: { paddingTop: 18, borderBottomWidth: 0.5, borderBottomColor: theme.secondaryBorderColor },
  text: { marginHorizontal: 21, color: theme.noResultsTextColor, fontSize: 16, lineHeight: 20, textAlign: 'center' },
}));
