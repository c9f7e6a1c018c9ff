import { useEffect, useRef } from 'react';
import type { ListItem } from '~/sdk/model/lists';
import { useAppDispatch } from '~/ui/kit/appStore';
import { useChangeToast } from '~/ui/kit/banners/useChangeToast';
import { completeOrRestoreWhenHidden } from './rowActions';

export type CheckOff = (
  clickEventType: 'checkbox' | 'swipe',
  /** Hides the row with an animation, then calls `onHidden`. */
  hideRow: (onHidden: () => void) => void,
  /** Shows the row again: the item hasn't changed. */
  showRow: () => void,
) => void;

/** Completes or restores a row's item once the row is hidden, so that the customer sees what happens. */
export function useCheckOff(item: ListItem): CheckOff {
  const dispatch = useAppDispatch();
  const showToast = useChangeToast();
  const sendNow = useRef<() => void>(undefined);
  useEffect(() => () => sendNow.current?.(), []);
  return (clickEventType, hideRow, showRow) => {
    sendNow.current = dispatch(completeOrRestoreWhenHidden(item, clickEventType, { hideRow, showRow, showToast }));
  };
}
