import { View } from 'react-native';
import type { AccessibleCardProps } from './AccessibleCard';

/** In browsers the button is focusable itself. Its group has the name of the item. */
export const AccessibleCard = ({ name, onActivate: _, ...others }: AccessibleCardProps) => (
  <View {...others} role="group" aria-label={name} />
);
