import { RefreshControl, type RefreshControlProps } from 'react-native';
import { currentTheme } from '~/resources/current';

/** For the `refreshControl` of a list. */
export function PullToRefresh(props: RefreshControlProps) {
  const color = currentTheme().toggleButtonOnTintColor;
  return <RefreshControl tintColor={color} colors={[color]} {...props} />;
}
