import { View } from 'react-native';
import type { CardBoxProps } from './CardBox';

/** In a browser the button is reached by itself, and its group says whose it is. */
export const CardBox = ({ name, onActivate: _, ...others }: CardBoxProps) => (
  <View {...others} role="group" aria-label={name} />
);
