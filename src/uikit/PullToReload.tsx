import { RefreshControl, type RefreshControlProps } from 'react-native';
import { currentTheme } from '~/resources/current';

/** The `refreshControl` of a list. */
export function PullToReload(props: RefreshControlProps) {
  const colour = currentTheme().toggleButtonOnTintColor;
  return <RefreshControl tintColor={colour} colors={[colour]} {...props} />;
}
