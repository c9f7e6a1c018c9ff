import type { ViewStyle } from 'react-native';

export const verticalGradient = (top: string, bottom: string): ViewStyle => ({
  experimental_backgroundImage: `linear-gradient(${top}, ${bottom})`,
});
