import { Platform, View, type ViewProps } from 'react-native';

export type CardBoxProps = ViewProps & { name: string; onActivate: () => void };

/**
 * Screen readers take the whole card for one element and read out all that is in it. Who activates it, means its button:
 * each system tells that in its own way, and a touch beside the button is no such thing.
 */
export const CardBox = ({ name: _, onActivate, ...others }: CardBoxProps) => (
  <View
    {...others}
    accessible
    {...(Platform.OS === 'ios' ? { onAccessibilityTap: onActivate } : onAndroid(onActivate))}
  />
);

const onAndroid = (onAccessibilityAction: () => void) => ({
  accessibilityActions: [{ name: 'activate' }],
  onAccessibilityAction,
});
