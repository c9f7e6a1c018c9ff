import { useCallback, useContext } from 'react';
import { getLocalizationManager } from '~/resources/current';
import { ToastContext } from './Toast';

/** Returns what says that an item has been added. */
export function useAddedToast(): (item: string) => void {
  const { showToast } = useContext(ToastContext);
  return useCallback(
    (item) => showToast(getLocalizationManager().getLocalizedStrings('itemAddedToList', { item })),
    [showToast],
  );
}
