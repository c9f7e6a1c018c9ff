import { useSyncExternalStore } from 'react';
import { type StyleProp, StyleSheet, type TextProps, type TextStyle } from 'react-native';

/** Browsers let people choose the text size of the root element, which is 16 pixels unless they do. */
export const useTextScale = (): number => useSyncExternalStore(subscribe, read);

type Limits = Pick<TextProps, 'allowFontScaling' | 'maxFontSizeMultiplier'>;

/** Does what phones do by themselves: texts follow the chosen size, as far as their properties allow. */
export function useScaledStyle(
  style: StyleProp<TextStyle>,
  { allowFontScaling = true, maxFontSizeMultiplier }: Limits,
): StyleProp<TextStyle> {
  const chosen = useTextScale();
  const scale = allowFontScaling ? Math.min(chosen, maxFontSizeMultiplier || Number.POSITIVE_INFINITY) : 1;
  if (scale === 1) return style;
  const { fontSize, lineHeight } = StyleSheet.flatten(style) ?? {};
  return [
    style,
    fontSize !== undefined && { fontSize: fontSize * scale },
    lineHeight !== undefined && { lineHeight: lineHeight * scale },
  ];
}

const listeners = new Set<() => void>();
/** Kept for all texts of the page: each question makes the browser work out its styles. */
let scale: number | undefined;

function onResize() {
  scale = undefined;
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void) {
  if (listeners.size === 0) {
    window.addEventListener('resize', onResize);
    scale = undefined; // Nobody has watched it until now.
  }
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    if (listeners.size === 0) window.removeEventListener('resize', onResize);
  };
}

function read(): number {
  scale ??= (Number.parseFloat(getComputedStyle(document.documentElement).fontSize) || 16) / 16;
  return scale;
}
