import { Pressable } from 'react-native';
import { replayPendingChanges } from '~/actions/fetch/replayPendingChanges';
import { onMoveItemCompleted } from '~/actions/items/changeItems';
import { DataStore } from '~/actions/listService/listService';
import { recordOutcome } from '~/actions/metrics/recordOutcome';
import { onGotoWishListPage } from '~/actions/navigation';
import type { AppThunk } from '~/actions/thunk';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import { bannerManager, showErrorMessage } from '~/resources/notices';
import type { ListItem } from '~/sdk/model/lists';
import { storedItemSelector } from '~/selectors/currentList';
import { createSameCustomerCheck } from '~/state/auth';
import type { WishList } from '~/state/corvaneList';
import { EVENT } from '~/state/metrics/events';
import { announce } from '~/ui/kit/announce';
import { messageBannerStyles } from '~/ui/kit/banners/messageBannerStyles';
import { Text } from '~/ui/kit/text/Text';

/** Moves an item to a list of the account, even if the customer closes the sheet in the meantime. */
export const moveToList =
  (item: ListItem, { listId, listName }: WishList, close?: () => Promise<void>): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listApi, listService, metrics }) => {
    const isSameCustomer = createSameCustomerCheck(getState);
    const event = metrics.startLogQuarn(EVENT.MOVE_LIST_ITEMS);
    const getStored = () => storedItemSelector(getState(), item) ?? item;
    // The service can't move an item that it doesn't have yet, and would move a renamed one under its old name.
    if (listApi.hasPendingChange(getStored().id)) {
      await dispatch(replayPendingChanges());
      await listApi.waitForReplay();
      if (!isSameCustomer()) return close?.();
    }
    const moved = getStored();
    const origin = { listId: moved.listId, dataStore: DataStore.NORRA_LIST };
    try {
      const move = async () => {
        if (listApi.hasPendingChange(moved.id)) throw new Error('The service has not accepted all changes of the item');
        return listService.moveListItem(moved, origin, { listId, dataStore: DataStore.WISH_LIST });
      };
      await recordOutcome(event, move, { mapMessage: () => 'Move list items failure' });
    } catch {
      // Close the sheet first: the message would show on it, and then again on the page.
      await close?.();
      if (isSameCustomer()) showErrorMessage(getLocalizedConstants().GLOBAL_ERROR_MESSAGE);
      return;
    }
    void close?.();
    dispatch(onMoveItemCompleted(moved));
    const text = getLocalizationManager().getLocalizedStrings('itemMovedToList', { item: moved.value, list: listName });
    const element = <MovedMessage text={text} onPress={() => dispatch(onGotoWishListPage(listId))} />;
    bannerManager.renderBanner({ element });
    announce(text, 'high');
  };

const MovedMessage = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable style={messageBannerStyles().richElementView} role="link" onPress={onPress}>
    <Text style={messageBannerStyles().textBox}>{text}</Text>
  </Pressable>
);
