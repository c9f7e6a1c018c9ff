import { useSyncExternalStore } from 'react';
import { type StyleProp, StyleSheet, type TextProps, type TextStyle } from 'react-native';

/** Returns the browser's text size setting: the root element's font size, by default 16 pixels, as a factor. */
export const useTextScale = (): number => useSyncExternalStore(subscribe, read);

type Limits = Pick<TextProps, 'allowFontScaling' | 'maxFontSizeMultiplier'>;

/** Scales text as phones do by themselves: to the chosen size, within the limits of its properties. */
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
/** Cached for all text on the page: each read makes the browser recalculate its styles. */
let scale: number | undefined;

function onResize() {
  scale = undefined;
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void) {
  if (listeners.size === 0) {
    window.addEventListener('resize', onResize);
    scale = undefined; // may have changed while no listener was registered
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
