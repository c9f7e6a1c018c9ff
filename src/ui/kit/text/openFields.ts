import { useEffect, useSyncExternalStore } from 'react';
import { createObservableState } from '~/core/observableState';
import { startEdit } from '~/state/appState';
import { useAppDispatch } from '../appStore';

const openFields = createObservableState({ count: 0 });

/**
 * Call it in a field that drops or saves its text on blur. Tour and tips wait until it closes: they take the focus.
 * Also counts as an edit, so that a slow link doesn't switch lists.
 */
export function useReportOpenField(isOpen = true): void {
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (!isOpen) return;
    dispatch(startEdit());
    openFields.set({ count: openFields.get().count + 1 });
    return () => openFields.set({ count: openFields.get().count - 1 });
  }, [dispatch, isOpen]);
}

export const useIsFieldOpen = (): boolean =>
  useSyncExternalStore(openFields.subscribe, () => openFields.get().count > 0);
