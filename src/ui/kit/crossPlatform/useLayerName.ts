import type { RefObject } from 'react';
import type { View } from 'react-native';

/** Does nothing: on phones, screen readers start with the content of a new layer and need no name for it. */
export function useLayerName(_isVisible: boolean, _layer: RefObject<View | null>): void {}
