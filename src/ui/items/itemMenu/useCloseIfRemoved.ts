import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import type { ListItem } from '~/sdk/model/lists';
import { storedItemSelector } from '~/selectors/currentList';
import type { IAppState } from '~/state/state';

/** Closes an item's sheet once the item or its list is gone: a change would look saved, but would be lost. */
export function useCloseIfRemoved(item: ListItem, close: (() => Promise<void>) | undefined): void {
  const isRemoved = useSelector((state: IAppState) => !storedItemSelector(state, item));
  useEffect(() => {
    if (isRemoved) void close?.();
  }, [isRemoved, close]);
}
