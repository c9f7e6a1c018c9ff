import type { FlatList } from 'react-native';

/** Stops a list, or lets it go on, in the middle of a touch: a drawing of the whole list would come too late. */
export const setNativeScrollLock = <Item>(list: FlatList<Item> | null, isLocked: boolean): void =>
  list?.setNativeProps({ scrollEnabled: !isLocked });
