import { Pressable } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { buttonLabel } from '~/ui/kit/accessibilityLabels';
import { Text } from '~/ui/kit/text/Text';

/** `hasHint` adds to the accessibility label what a tap does. */
export function SeeMore({ hasHint, onPress }: { hasHint: boolean; onPress: () => void }) {
  const title = getLocalizedConstants().SEE_MORE_RECOMENDATION;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={hasHint ? buttonLabel(title) : undefined}
      onPress={onPress}
    >
      <Text style={styles().text}>{title}</Text>
    </Pressable>
  );
}

const styles = themed((theme) => ({
  text: {
    paddingVertical: 10,
    paddingHorizontal: 16,
    color: theme.primaryTextColor,
    fontFamily: theme.fontFamilyBold,
    fontSize: 15,
    lineHeight: 24,
    textAlign: 'center',
  },
}));
