import type { ViewStyle } from 'react-native';

export const verticalGradient = (top: string, bottom: string): ViewStyle =>
  // Cast: React Native's types only have the native name of this property.
  ({ backgroundImage: `linear-gradient(${top}, ${bottom})` }) as ViewStyle;
