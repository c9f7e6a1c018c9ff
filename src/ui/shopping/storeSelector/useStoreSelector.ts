import { useEffect, useSyncExternalStore } from 'react';
import type { StoreSelector } from '~/actions/shopping/storeSelector/storeSelector';
import { getStoreSelectorView } from '~/state/shopping/storeSelector/getStoreSelectorView';
import { useLatest } from '~/ui/kit/useLatest';
import type { SelectorView } from './SelectorRows';

/** Opens the selector while its sheet is open. `close` is the prop that the sheet passes to its content. */
export function useStoreSelector(selector: StoreSelector, close: (() => Promise<void>) | undefined): SelectorView {
  const latest = useLatest(close);
  useEffect(() => selector.open(() => void latest.current?.()), [selector, latest]);
  const state = useSyncExternalStore(selector.subscribe, selector.getState);
  return getStoreSelectorView(state, selector.getOptions());
}
