import { View } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { Text } from '~/ui/kit/text/Text';

/** Stands in place of products while there is no connection. */
export const ShopTheKeywordMessage = ({ message }: { message?: string }) => (
  <View style={styles().row}>
    <Text style={styles().text}>{message ?? getLocalizedConstants().OFFLINE_MESSAGE}</Text>
  </View>
);

const styles = themed((theme) => ({
  row: { padding: 21, borderBottomWidth: 0.5, borderBottomColor: theme.secondaryBorderColor },
  text: { color: theme.secondaryTextColor, fontSize: 18, lineHeight: 22 },
}));
