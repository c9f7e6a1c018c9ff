import type { RefObject } from 'react';
import type { View } from 'react-native';

/** Phones show a modal layer in a window of its own, and screen readers stay in it. */
export function useInertBackground(_isVisible: boolean, _layer: RefObject<View | null>): void {}
