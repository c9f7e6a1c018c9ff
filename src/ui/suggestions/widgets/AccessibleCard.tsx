import { Platform, View, type ViewProps } from 'react-native';

export type AccessibleCardProps = ViewProps & { name: string; onActivate: () => void };

/**
 * Screen readers take the whole card for one element and read out all that is in it. Who activates it, means its button:
 * each system tells that in its own way, and a touch beside the button is no such thing.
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
