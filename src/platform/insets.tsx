import type { ReactNode } from 'react';
import { initialWindowMetrics, SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Insets } from './interfaces';

/** Wraps the whole screen and measures it. The initial metrics avoid an empty first frame. */
export function InsetsProvider({ children }: { children: ReactNode }) {
  return <SafeAreaProvider initialMetrics={initialWindowMetrics}>{children}</SafeAreaProvider>;
}

/** Returns how far the status bar, the notch and the home indicator reach into the screen. */
export const useInsets: () => Insets = useSafeAreaInsets;
