import { useCallback, useContext } from 'react';
import { isOnlineSelector } from '~/sdk/state/network';
import { useAppStore } from '../appStore';
import { ToastContext } from './Toast';

/** `isAccepted` is the result of an action that changes an item. */
export type ShowChangeToast = (message: string, isAccepted: Promise<boolean>) => void;

/** Returns a function that shows a toast about a change, and hides it if the service rejects the change. */
export function useChangeToast(): ShowChangeToast {
  const { showToast } = useContext(ToastContext);
  const { getState } = useAppStore();
  return useCallback(
    async (message, isAccepted) => {
      const hide = showToast(message);
      // A change that got no response stays queued, and the app is offline.
      if (!(await isAccepted.catch(() => false)) && isOnlineSelector(getState())) hide();
    },
    [showToast, getState],
  );
}
