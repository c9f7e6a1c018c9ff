/*
 * Translates the positional arguments that hosts pass into the argument lists of the project's own
 * actions. Some entries return an action or thunk for the host to dispatch; those that use `run`
 * dispatch at once on the store that belongs to `listApi` and return the result. The time and the
 * session id come from the services given to `createHostActions`, so hosts don't supply them. The
 * store, its state and the clock are read when an entry is called, not when the object is built.
 */
import { getAppStore } from '~/actions/appStore';
import { calculateTimeInNetworkState, handleNetworkChangeWithSDK } from '~/actions/connectivity/network';
import { type DeepLinkResult, handleQVXMarketingLink } from '~/actions/deeplinks/handleDeeplink';
import { handleAddToList, handleRecipeScanLink } from '~/actions/deeplinks/itemLinks';
import { handleListIdLink } from '~/actions/deeplinks/listLink';
import { onFetchItemsByListIdV2 } from '~/actions/fetch/fetchListItems';
import { buildInStoreRequestMetadata } from '~/actions/fetch/inStoreRequest';
import { addItemFromSource, onAddItemFromRecommendation } from '~/actions/items/addItems';
import { onDeleteListItem } from '~/actions/items/changeItems';
import { type SortingChoice, updateSortingPreference } from '~/actions/organize/sorting';
import { getShareableByShareId } from '~/actions/sharing/links';
import { logStoreSelectorBIMetricsAction } from '~/actions/shopping/logSelection';
import type { AppDispatch, AppServices, AppThunk } from '~/actions/thunk';
import { type FtuxType, onDismissFtux, onFinishedFtux, recordFTUXBIMetrics } from '~/actions/tour/ftux';
import { updateAsyncStorage } from '~/actions/tour/lastUsage';
import { updateStoreSubscription } from '~/sdk/activities/places/storeList';
import type { EventProperties } from '~/sdk/model/callerContext';
import type { ListItem } from '~/sdk/model/lists';
import type { IngressType, IStore } from '~/sdk/model/stores';
import { startAppSession } from '~/state/appState';
import type { OnlineShoppingSelectionState } from '~/state/shopping/onlineShoppingSelection';
import type { IAppState } from '~/state/state';
import { availableStoresSelector } from '~/state/stores/store';
import { setStoreForInStoreViewSuccess } from '~/state/stores/storeChoice';

/**
 * One value or several, as links can carry either; the entries below pass both forms on unchanged.
 */
type LinkValue = string | readonly string[];

/**
 * Actions that hosts call with other arguments than the code in this project. Arguments with an underscore have no
 * effect.
 */
export function createHostActions({ listApi, clock, appSession }: AppServices) {
  /** For functions that return their result: hosts don't dispatch them. */
  const run = <Result>(action: AppThunk<Result>): Result => getAppStore(listApi).dispatch(action);

  // A property name creates no variable, so inside each arrow the same name means the import and
  // an entry does not call itself.
  return {
    // Gathers the positional flags into one object: ('Get_list_items', 'party', true) becomes `{
    // isActiveList: true, forceSync: false, getAll: false }`.
    onFetchItemsByListIdV2: (
      eventName: string,
      listId?: string,
      isActiveList = false,
      forceSync = false,
      getAll = false,
    ) => onFetchItemsByListIdV2(eventName, listId, { isActiveList, forceSync, getAll }),
    buildInStoreRequestMetadata: () => run(buildInStoreRequestMetadata()),

    // `_index` holds the fourth place. Without it, a host's 0 would land in `eventType` and the
    // later arguments would shift by one.
    addItemFromSource: (
      name: string,
      listId: string,
      category: string | undefined,
      _index: unknown,
      eventType: string,
      eventProperties: EventProperties,
    ) => addItemFromSource(name, listId, category, eventType, eventProperties),
    onAddItemFromRecommendation: (name: string, listId: string, category: string, _index: unknown, eventType: string) =>
      onAddItemFromRecommendation(name, listId, category, eventType),
    onDeleteListItem: (item: ListItem, _index?: unknown, clickEventType?: string) =>
      onDeleteListItem(item, clickEventType),

    calculateTimeInNetworkState: (state: IAppState) => calculateTimeInNetworkState(state, clock.now()),
    // Takes `dispatch` from the host instead of using `run`. The inner function is async, so a
    // throw while dispatching reaches the host as a rejected promise.
    handleNetworkChangeWithSDK: (dispatch: AppDispatch, _getState: () => IAppState) => async (isConnected: boolean) =>
      dispatch(handleNetworkChangeWithSDK(isConnected)),

    startAppSession: () => startAppSession(appSession.sessionId, clock.now()),
    // Hands the current state to the creator and returns the action without dispatching it; that
    // is left to the host.
    updateSortingPreference: (choice: SortingChoice) =>
      updateSortingPreference(getAppStore(listApi).getState(), choice),
    getShareableByShareId: (shareId: string) => run(getShareableByShareId(shareId)),

    // Hosts pass a state getter, while the function needs the stores themselves, so they are
    // selected here at the moment of the call.
    updateStoreSubscription: (store: IStore, isSubscribed: boolean, getState: () => IAppState) =>
      updateStoreSubscription(store, isSubscribed, availableStoresSelector(getState())),
    // The time is that of creating the action, so an action kept and dispatched later carries the
    // earlier time.
    setStoreForInStoreViewSuccess: (store: IStore, ingressType?: IngressType) =>
      setStoreForInStoreViewSuccess(store, clock.now(), ingressType),
    // The async wrapper fixes the result as a promise for the host, and a missing selection
    // becomes an empty one.
    logStoreSelectorBIMetricsAction:
      (eventName: string, selection: OnlineShoppingSelectionState = {}): AppThunk<Promise<void>> =>
      async (dispatch) =>
        dispatch(logStoreSelectorBIMetricsAction(eventName, selection)),

    handleListIdLink:
      (listId: string, forceSync = false): AppThunk<Promise<DeepLinkResult>> =>
      async (dispatch) =>
        dispatch(handleListIdLink(listId, forceSync)),
    // `forceSync` has no default here, so leaving it out passes undefined on, whereas
    // `handleRecipeScanLink` turns it into false.
    handleAddToList: (
      itemValues: LinkValue,
      itemTypes: LinkValue,
      source: LinkValue,
      forceSync?: boolean,
      counterName?: string,
    ) => handleAddToList({ itemValues, itemTypes, source }, forceSync, counterName),
    // ('Flour', 'itemName', 'Scan_recipe', 'place', false) drops 'place' and passes false as
    // `forceSync`.
    handleRecipeScanLink: (
      itemValues: LinkValue,
      itemTypes: LinkValue,
      source: LinkValue,
      _placeId?: LinkValue,
      forceSync = false,
    ) => handleRecipeScanLink({ itemValues, itemTypes, source }, forceSync),
    handleQVXMarketingLink:
      (source: string): AppThunk<Promise<void>> =>
      async (dispatch) =>
        dispatch(handleQVXMarketingLink(source)),

    // `shouldRecord` comes before `ftuxType` here but is absent from `onDismissFtux`, so the tour
    // type is the sixth argument in one and the fifth in the other.
    onFinishedFtux: (
      clickEventType: string,
      contentId: string,
      startTime: number,
      endTime: number,
      shouldRecord = true,
      ftuxType?: FtuxType,
    ) => onFinishedFtux({ clickEventType, contentId, startTime, endTime, ftuxType }, shouldRecord),
    onDismissFtux: (
      clickEventType: string,
      contentId: string,
      startTime: number,
      endTime: number,
      ftuxType?: FtuxType,
    ) => onDismissFtux({ clickEventType, contentId, startTime, endTime, ftuxType }),
    // Dispatches as soon as it is called. Being async, it gives a promise and turns a throw from
    // `run` into a rejection.
    recordFTUXBIMetrics: async (
      eventName: string,
      contentId: string,
      isV2: boolean,
      delay: number,
      ftuxType?: FtuxType,
      clickEventType?: string,
    ) => run(recordFTUXBIMetrics(eventName, { contentId, isV2, delay, ftuxType, clickEventType })),
    updateAsyncStorage: () => run(updateAsyncStorage()),
  };
}
