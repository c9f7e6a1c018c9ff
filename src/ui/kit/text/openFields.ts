import { useEffect, useSyncExternalStore } from 'react';
import { createObservableState } from '~/core/observableState';

const openFields = createObservableState({ count: 0 });

/** Call it in a field that drops or saves its text on blur. Tour and tips wait until it closes: they take the focus. */
export function useReportOpenField(isOpen = true): void {
  useEffect(() => {
    if (!isOpen) return;
    openFields.set({ count: openFields.get().count + 1 });
    return () => openFields.set({ count: openFields.get().count - 1 });
  }, [isOpen]);
}

export const useIsFieldOpen = (): boolean =>
  useSyncExternalStore(openFields.subscribe, () => openFields.get().count > 0);
