import { useContext, useEffect, useRef } from 'react';
import type { ListItem } from '~/sdk/model/lists';
import { useAppDispatch } from '~/uikit/appStore';
import { ToastContext } from '~/uikit/banners/Toast';
import { checkOffOrRestore } from './rowActions';

export type CheckOff = (
  clickEventType: 'checkbox' | 'swipe',
  /** Lets the row go, and tells when it has gone. */
  leave: (onGone: () => void) => void,
  /** The item stays after all. */
  comeBack: () => void,
) => void;

/** Ticks the item of a row, or takes its tick away, when the row has gone: the customer sees what is happening. */
export function useCheckOff(item: ListItem): CheckOff {
  const dispatch = useAppDispatch();
  const { showToast } = useContext(ToastContext);
  const sendNow = useRef<() => void>(undefined);
  useEffect(() => () => sendNow.current?.(), []);
  return (clickEventType, leave, comeBack) => {
    sendNow.current = dispatch(checkOffOrRestore(item, clickEventType, { leave, comeBack, showToast }));
  };
}
