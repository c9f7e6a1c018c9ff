import { Pressable } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { Text } from '~/uikit/Text';

/** `hasHint`: screen readers say what a press does. */
export function SeeMore({ hasHint, onPress }: { hasHint: boolean; onPress: () => void }) {
  const { SEE_MORE_RECOMENDATION, ACCESSIBILITY_BUTTON, ACCESSIBILITY_DOUBLE_TAP_ACTIVATE } = getLocalizedConstants();
  const hint = `${SEE_MORE_RECOMENDATION} - ${ACCESSIBILITY_BUTTON} - ${ACCESSIBILITY_DOUBLE_TAP_ACTIVATE}`;
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={hasHint ? hint : undefined} onPress={onPress}>
      <Text style={styles().text}>{SEE_MORE_RECOMENDATION}</Text>
    </Pressable>
  );
}

const styles = themed((theme) => ({
  text: {
    paddingVertical: 10,
    color: theme.primaryTextColor,
    fontFamily: theme.fontFamilyBold,
    fontSize: 15,
    lineHeight: 24,
    textAlign: 'center',
  },
}));
