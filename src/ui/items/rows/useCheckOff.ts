import { useContext, useEffect, useRef } from 'react';
import type { ListItem } from '~/sdk/model/lists';
import { useAppDispatch } from '~/ui/kit/appStore';
import { ToastContext } from '~/ui/kit/banners/Toast';
import { completeOrRestoreWhenHidden } from './rowActions';

export type CheckOff = (
  clickEventType: 'checkbox' | 'swipe',
  /** Lets the row go, and tells when it has gone. */
  hideRow: (onHidden: () => void) => void,
  /** The item stays after all. */
  showRow: () => void,
) => void;

/** Ticks the item of a row, or takes its tick away, when the row has gone: the customer sees what is happening. */
export function useCheckOff(item: ListItem): CheckOff {
  const dispatch = useAppDispatch();
  const { showToast } = useContext(ToastContext);
  const sendNow = useRef<() => void>(undefined);
  useEffect(() => () => sendNow.current?.(), []);
  return (clickEventType, hideRow, showRow) => {
    sendNow.current = dispatch(completeOrRestoreWhenHidden(item, clickEventType, { hideRow, showRow, showToast }));
  };
}
