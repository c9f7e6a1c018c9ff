import { View } from 'react-native';
import type { AccessibleCardProps } from './AccessibleCard';

/** In a browser the button is reached by itself, and its group says whose it is. */
export const AccessibleCard = ({ name, onActivate: _, ...others }: AccessibleCardProps) => (
  <View {...others} role="group" aria-label={name} />
);
