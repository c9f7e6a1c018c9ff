import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { currentListIdSelector } from '~/sdk/state/list';
import { currentListCustomerNameSelector, isCurrentListSharedSelector, listSelector } from '~/selectors/currentList';
import { setSilentlyLostList, silentlyLostListIdSelector } from '~/state/uiState';
import { useAppStore } from '~/ui/kit/appStore';
import { getLeftShoppingListBannerText, showSharingBanner } from './sharingBanner';

/**
 * Shows a message if another customer's list disappears while it is open: its owner has deleted the list or removed the
 * customer. Without the message, the customer's own list would look like the other one, emptied.
 */
export function useLostListMessage(bannerPaddingTopOffset: number): void {
  const { dispatch, getState } = useAppStore();
  const listId = useSelector(currentListIdSelector);
  const isShared = useSelector(isCurrentListSharedSelector);
  const customerName = useSelector(currentListCustomerNameSelector);
  const previous = useRef({ listId, isShared, customerName });
  useEffect(() => {
    const lost = previous.current;
    previous.current = { listId, isShared, customerName };
    const state = getState();
    // Between two customers there is no current list.
    if (!listId || !lost.isShared || listSelector(state, lost.listId)) return;
    // Without this feature, the app doesn't request joined lists.
    if (!featureStore().isPermanentSharingDeepLinkEnabledSelector(state)) return;
    if (lost.listId === silentlyLostListIdSelector(state)) {
      dispatch(setSilentlyLostList());
      return;
    }
    showSharingBanner(getLeftShoppingListBannerText(lost.customerName), bannerPaddingTopOffset || 9);
  }, [dispatch, getState, listId, isShared, customerName, bannerPaddingTopOffset]);
}
