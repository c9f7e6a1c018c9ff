import type { FlatList } from 'react-native';

/** Stops a list, or lets it go on, in the middle of a touch: a drawing of the whole list would come too late. */
export const holdScrolling = <Item>(list: FlatList<Item> | null, isHeld: boolean): void =>
  list?.setNativeProps({ scrollEnabled: !isHeld });
