import { View } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { Text } from '~/ui/kit/text/Text';

/** Replaces the products while offline. */
export const ShopTheKeywordMessage = ({ message }: { message?: string }) => (
  <View style={styles().row}>
    <Text style={styles().text}>{message ?? getLocalizedConstants().OFFLINE_MESSAGE}</Text>
  </View>
);

const styles = themed((theme) => ({
  row: { padding: 21, borderBottomWidth: 0.5, borderBottomColor: theme.secondaryBorderColor },
  text: { color: theme.secondaryTextColor, fontSize: 18, lineHeight: 22 },
}));
