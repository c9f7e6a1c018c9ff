import { View } from 'react-native';
import { themed } from '~/resources/themed';

/** The line between the page's header and the list. The way to choose a store is to stand in it. */
export const LegacyCollapsibleHeaderWrapper = () => <View style={styles().line} />;

const styles = themed((theme) => ({ line: { borderBottomWidth: 1, borderBottomColor: theme.borderColor } }));
