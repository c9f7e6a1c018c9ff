import type { FlatList } from 'react-native';

/** Disables or enables scrolling during a touch. Re-rendering the whole list with a new prop would be too late. */
export const setNativeScrollLock = <Item>(list: FlatList<Item> | null, isLocked: boolean): void =>
  list?.setNativeProps({ scrollEnabled: !isLocked });
