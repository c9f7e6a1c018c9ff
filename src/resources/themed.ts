import { StyleSheet } from 'react-native';
import { currentTheme } from './current';
import { derived } from './derived';
import type { Theme } from './themes';

/**
 * Creates the styles of a component at its first render, when the host has set its theme:
 *
 *     const styles = themed((theme) => ({ title: { color: theme.headerColor } }));
 *     const Title = () => <Text style={styles().title} />;
 */
export function themed<T extends StyleSheet.NamedStyles<T>>(
  build: (theme: Theme) => T & StyleSheet.NamedStyles<T>,
): () => T {
  return derived(currentTheme, (theme) => StyleSheet.create(build(theme)));
}
