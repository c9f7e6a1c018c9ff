import { useCallback } from 'react';
import { getLocalizationManager } from '~/resources/current';
import { useChangeToast } from './useChangeToast';

/** Returns a function that shows "… added to list", and hides it if the service rejects the item. */
export function useAddedToast(): (item: string, isAccepted: Promise<boolean>) => void {
  const showToast = useChangeToast();
  return useCallback(
    (item, isAccepted) =>
      showToast(getLocalizationManager().getLocalizedStrings('itemAddedToList', { item }), isAccepted),
    [showToast],
  );
}
