import type { RefObject } from 'react';
import type { View } from 'react-native';

/** Does nothing: phones show a modal layer in its own window, which screen readers don't leave. */
export function useInertBackground(_isVisible: boolean, _layer: RefObject<View | null>): void {}
