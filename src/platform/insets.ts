import { SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Insets } from './ports';

/** Stands around the whole screen and measures it. */
export const InsetsProvider = SafeAreaProvider;

/** How far the clock, the notch and the home indicator reach into the screen. */
export const useInsets: () => Insets = useSafeAreaInsets;
