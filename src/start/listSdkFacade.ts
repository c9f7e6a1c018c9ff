import { onAddItemWithMetadata } from '~/actions/items/addItems';
import { onCompleteOrRestore } from '~/actions/items/changeItems';
import { publishBIMetrics } from '~/actions/metrics/publishBIMetrics';
import { setStoreForInStoreView, unsetStoreForInStoreView } from '~/actions/stores/chooseStore';
import type { AppStore, AppThunk } from '~/actions/thunk';
import { catchAndLog } from '~/sdk/config/catchAndLog';
import type { ListItem } from '~/sdk/model/lists';
import type { ListMetadata } from '~/sdk/model/metadata';
import { IngressType, type IStore } from '~/sdk/model/stores';
import { allListsSelector, currentListIdSelector } from '~/sdk/state/list';
import { isOnlineSelector } from '~/sdk/state/network';

export type ListSdkFacade = ReturnType<typeof createListSdkFacade>;

/** Lets hosts read and change lists. Functions that need the state store throw until the first page has opened it. */
export function createListSdkFacade(getStore: () => AppStore) {
  let isConfigured = false;
  let onConfigured: ((isDone: boolean) => void) | undefined;

  const getState = () => getStore().getState();
  /** Ignores a rejection: the action itself has already shown it to the customer. */
  const start = (action: AppThunk<Promise<unknown>>) => {
    getStore()
      .dispatch(action)
      .catch(() => undefined);
  };
  const getList = (listId: string) => allListsSelector(getState()).get(listId);

  return {
    get isConfigured() {
      return isConfigured;
    },
    isSdkReady: () => isConfigured,
    isOnline: () => isOnlineSelector(getState()),
    publishBIMetrics: (eventName: string): void => getStore().dispatch(publishBIMetrics(eventName)),

    /** Never calls `_onDone`. */
    addItem: (
      name: string,
      listId: string,
      clickEventType: string,
      metadata: readonly ListMetadata[],
      _onDone?: () => void,
    ): void => start(onAddItemWithMetadata(name, listId, metadata, clickEventType)),
    completeOrRestoreItem: (item: ListItem, index: number, onDone: () => void, clickEventType: string): void =>
      start(onCompleteOrRestore(item, index, onDone, clickEventType)),

    getAllLists: () => allListsSelector(getState()),
    getList,
    getListInfo: (listId: string) => getList(listId)?.listInfo,
    getCurrentListId: () => currentListIdSelector(getState()),

    setCurrentStore(store?: IStore): void {
      if (store) start(setStoreForInStoreView(store, IngressType.Manual));
      else getStore().dispatch(unsetStoreForInStoreView());
    },

    /** Replaces the previous callback. */
    setConfigurationDoneCallBack(callback: (isDone: boolean) => void): void {
      onConfigured = catchAndLog(callback);
    },
    configurationDoneCallBack(): void {
      isConfigured = true;
      onConfigured?.(true);
    },
  };
}
