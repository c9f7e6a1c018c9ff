import { View } from 'react-native';
import { themed } from '~/resources/themed';
import { StoreSelector } from '~/stores/StoreSelector';

/** Between the page's header and the list: the way to choose a store, and a line below it. */
export const LegacyCollapsibleHeaderWrapper = () => (
  <View style={styles().line}>
    <StoreSelector />
  </View>
);

const styles = themed((theme) => ({ line: { borderBottomWidth: 1, borderBottomColor: theme.borderColor } }));
