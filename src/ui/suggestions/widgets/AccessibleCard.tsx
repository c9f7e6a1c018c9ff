import { Platform, View, type ViewProps } from 'react-native';

export type AccessibleCardProps = ViewProps & { name: string; onActivate: () => void };

/**
 * Screen readers treat the card as one element. Activating it presses its button; tapping the rest of the card doesn't.
 * iOS and Android report the activation in different ways.
 */
export const AccessibleCard = ({ name: _, onActivate, ...others }: AccessibleCardProps) => (
  <View
    {...others}
    accessible
    {...(Platform.OS === 'ios' ? { onAccessibilityTap: onActivate } : androidProps(onActivate))}
  />
);

const androidProps = (onAccessibilityAction: () => void) => ({
  accessibilityActions: [{ name: 'activate' }],
  onAccessibilityAction,
});
