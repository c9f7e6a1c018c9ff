import { useCallback, useContext } from 'react';
import { getLocalizationManager } from '~/resources/current';
import { ToastContext } from './Toast';

/** Returns a function that shows "… added to list". */
export function useAddedToast(): (item: string) => void {
  const { showToast } = useContext(ToastContext);
  return useCallback(
    (item) => showToast(getLocalizationManager().getLocalizedStrings('itemAddedToList', { item })),
    [showToast],
  );
}
