import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { SHARE_TYPE_SHARED_LIST } from '~/sdk/model/lists';
import { currentListInfoSelector, listSelector } from '~/selectors/currentList';
import { useAppStore } from '~/ui/kit/appStore';
import { getLeftShoppingListBannerText, showSharingBanner } from './sharingBanner';

let leftListId: string | undefined;

/** Call it before the customer leaves a list on this device, so that only the sharing sheet shows the message. */
export const setLeftList = (listId: string | undefined) => {
  leftListId = listId;
};

/**
 * Shows a message if another customer's list disappears while it is open: its owner has deleted the list or removed the
 * customer. Without the message, the customer's own list would look like the other one, emptied.
 */
export function useLostListMessage(bannerPaddingTopOffset: number): void {
  const { getState } = useAppStore();
  const listInfo = useSelector(currentListInfoSelector);
  const previous = useRef(listInfo);
  useEffect(() => {
    const { listId = '', shareType, customerName } = previous.current ?? {};
    previous.current = listInfo;
    // Between two customers there is no current list.
    if (!listInfo || shareType !== SHARE_TYPE_SHARED_LIST || listSelector(getState(), listId)) return;
    if (listId === leftListId) return setLeftList(undefined);
    showSharingBanner(getLeftShoppingListBannerText(customerName), bannerPaddingTopOffset || 9, 15);
  }, [getState, listInfo, bannerPaddingTopOffset]);
}
