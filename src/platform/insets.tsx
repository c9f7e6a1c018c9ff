import type { ReactNode } from 'react';
import { initialWindowMetrics, SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Insets } from './interfaces';

/** Stands around the whole screen and measures it. What the phone knows at the start saves an empty first frame. */
export function InsetsProvider({ children }: { children: ReactNode }) {
  return <SafeAreaProvider initialMetrics={initialWindowMetrics}>{children}</SafeAreaProvider>;
}

/** How far the clock, the notch and the home indicator reach into the screen. */
export const useInsets: () => Insets = useSafeAreaInsets;
