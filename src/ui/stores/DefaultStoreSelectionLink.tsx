import { TouchableOpacity } from 'react-native';
import { themed } from '~/resources/themed';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { TESTID } from '~/ui/kit/testIds';
import { Text } from '~/ui/kit/text/Text';

type LinkProps = { linkText: string; onOpenUpStoreSelector: () => void };

/** The line above the list that shows the chosen store and opens the store selection. */
export const DefaultStoreSelectionLink = ({ linkText, onOpenUpStoreSelector }: LinkProps) => (
  <TouchableOpacity
    style={styles().link}
    accessibilityRole="button"
    testID={TESTID.STORE_SELECTION_LINK}
    onPress={onOpenUpStoreSelector}
  >
    <ImageIcon image="ICON_LOCATION" />
    <Text style={styles().text} numberOfLines={1}>
      {linkText}
    </Text>
  </TouchableOpacity>
);

const styles = themed((theme) => ({
  link: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingHorizontal: 14 },
  text: { flexShrink: 1, paddingStart: 14, color: theme.clickableTextColor, fontSize: 15, lineHeight: 20 },
}));
