import { Image, Pressable, StyleSheet } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { getImageManager } from '~/resources/current';
import { buildAccessibilityLabel } from '~/ui/kit/accessibilityLabels';
import { bottomSheetStyles, LIST_ROW_HEIGHT } from '~/ui/kit/sheet/bottomSheetStyles';
import { Text } from '~/ui/kit/text/Text';

/** The title of a sheet that has replaced the item menu. Tapping it returns to the menu. */
export function BackToItemMenuHeader({ message, onPress }: { message: string; onPress: () => void }) {
  const { ACCESSIBILITY_BUTTON, ACCESSIBILITY_DOUBLE_TAP_TO_GO_BACK } = getLocalizedConstants();
  const { getImageUri, getImageStyle } = getImageManager();
  return (
    <Pressable
      style={styles.header}
      role="button"
      accessibilityLabel={buildAccessibilityLabel(
        [message],
        ' ',
        ACCESSIBILITY_BUTTON,
        ACCESSIBILITY_DOUBLE_TAP_TO_GO_BACK,
      )}
      onPress={onPress}
    >
      <Image source={{ uri: getImageUri('CARET_LEFT') }} style={getImageStyle('CARET_LEFT')} />
      <Text
        style={[bottomSheetStyles().bottomSheetHeaderText, styles.text]}
        role="heading"
        numberOfLines={2}
        ellipsizeMode="middle"
      >
        {message}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', minHeight: LIST_ROW_HEIGHT, paddingStart: 14 },
  text: { flexShrink: 1, paddingStart: 8 },
});
