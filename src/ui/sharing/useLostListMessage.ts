import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { currentListIdSelector } from '~/sdk/state/list';
import { currentListCustomerNameSelector, isCurrentListSharedSelector, listSelector } from '~/selectors/currentList';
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
  const listId = useSelector(currentListIdSelector);
  const isShared = useSelector(isCurrentListSharedSelector);
  const customerName = useSelector(currentListCustomerNameSelector);
  const previous = useRef({ listId, isShared, customerName });
  useEffect(() => {
    const lost = previous.current;
    previous.current = { listId, isShared, customerName };
    // Between two customers there is no current list.
    if (!listId || !lost.isShared || listSelector(getState(), lost.listId)) return;
    if (lost.listId === leftListId) return setLeftList(undefined);
    showSharingBanner(getLeftShoppingListBannerText(lost.customerName), bannerPaddingTopOffset || 9, 15);
  }, [getState, listId, isShared, customerName, bannerPaddingTopOffset]);
}
