import type { ViewStyle } from 'react-native';

export const verticalGradient = (top: string, bottom: string): ViewStyle =>
  // The platform's types know only the phones' name of this property.
  ({ backgroundImage: `linear-gradient(${top}, ${bottom})` }) as ViewStyle;
