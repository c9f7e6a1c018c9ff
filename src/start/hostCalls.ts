/**
 * Calls the core as host apps do. Never runs: the type check reports a call that the core no longer accepts. Host apps
 * are released apart from this project, so mend the core, not the call.
 */
import type { ComponentProps } from 'react';
import type { UnknownAction } from 'redux';
import type { OutcomeEvent } from '~/actions/metrics/recordOutcome';
import type { DragCompletion } from '~/actions/organize/dropItem';
import type { AppThunk } from '~/actions/thunk';
import type { IFullList, ListItem } from '~/sdk/model/lists';
import type { Collaborator, CollaboratorMetadata, Shareable, ShareableMetadata } from '~/sdk/model/metadata';
import type { IStore, StoreIngress } from '~/sdk/model/stores';
import type { QueuedMetric } from '~/state/metric';
import type { IOrbelData } from '~/state/shopping/orbelData';
import type { J4StoreSelectorData } from '~/state/stores/j4Store';
import type { WidgetItem } from '~/state/suggestions/widgetItems';
import {
  AbstractFeatureStore,
  CoreActions as Actions,
  ApplicationContext,
  IngressType,
  type NativeModuleRegistryType,
  NSLCoreRoot,
  Pages,
} from './nslCoreRoot';

/**
 * These constants have a type but no value, so the calls below check types alone; at run time the
 * first read, `list.listInfo`, would throw a ReferenceError. As each uses the core's own type, a
 * new required field in such a type is not reported here. Only object literals written out below
 * can show that.
 */
declare const modules: NativeModuleRegistryType;
/**
 * Gives the ids below and stands for both arguments of `onUpdateList`.
 */
declare const list: IFullList;
declare const item: ListItem;
/**
 * A type apart from `ListItem`: `onAddItemFromWidget` takes this one, while the calls that change
 * an item take `item`.
 */
declare const widgetItem: WidgetItem;
declare const drag: DragCompletion;
/**
 * Passed alone to the store actions and as `[store]` where a list is expected, so one constant
 * covers both shapes.
 */
declare const store: IStore;
/**
 * The start and failure of `removeAutoIngresses` both carry the ingress; the success takes no
 * argument.
 */
declare const ingress: StoreIngress;
/**
 * Not interchangeable with `store` in these calls: `setJ4StoreSelectorStore` gets this type, but
 * `setJ4StoreForMetadataOverride` gets an `IStore`.
 */
declare const j4Store: J4StoreSelectorData;
/**
 * Mind the order: `fetchOrbelDataSuccess` takes this before the selection,
 * `buildOnlineShoppingSelectionFromOrbelData` after it.
 */
declare const orbelData: IOrbelData;
/**
 * A single link, used as the last argument of `joinSharedListByLink`; the calls that share, update
 * or delete take the container `links` instead.
 */
declare const link: Shareable;
declare const links: ShareableMetadata;
declare const collaborator: Collaborator;
/**
 * `composeCollaboratorListContainer` needs this container next to `links`, whereas
 * `removeCollaboratorFromList` takes the single `collaborator`.
 */
declare const collaborators: CollaboratorMetadata;
/**
 * Goes to the three metric recorder actions. The share writes take `outcome`, which has another
 * type, so a change to one type leaves the calls with the other unaffected.
 */
declare const event: QueuedMetric;
declare const outcome: OutcomeEvent;

/**
 * The default makes `customerId` a plain string for calls such as `onCreateList`, even where the
 * list has none. `listId` has no default, so if its type became optional, the calls that require a
 * string would be reported.
 */
const { listId, customerId = '' } = list.listInfo;
/**
 * Both functions are taken off the store and passed on bare, as in
 * `handleNetworkChangeWithSDK(dispatch, getState)`, so they have to work without their object, as
 * those of a Redux store do.
 */
const { dispatch, getState } = ApplicationContext.getStateStore();
/**
 * Its type is whatever the store returns, so passing it to `calculateTimeInNetworkState` ties that
 * parameter to the store's state type.
 */
const state = getState();
/**
 * A function with fewer parameters fits a callback type with more, so this one suits each callback
 * place below and says nothing about the arguments that the core passes.
 */
const onDone = () => {};
/**
 * The host's own action creator, which `updateShareableMetadata` and `upsertShareable` take as
 * their last argument. Its `type` is inferred as string, not as the literal, so a parameter that
 * demanded the exact literal would reject it. The `listId` parameter hides the constant above.
 */
const onWritten = (listId: string, shareableContainer: ShareableMetadata) => ({
  type: 'UPDATE_SHARE_STATUS_COMPLETE',
  payload: { listId, shareableContainer },
});
/**
 * Failure actions take the error first and the details after it, as in
 * `fetchStoresListFailure(error, true)` and `setStoreForInStoreViewFailure(error, store)`.
 */
const error = new Error('NetworkFailure');

// The set-up, and the page.

class HostFeatures extends AbstractFeatureStore {
  /**
   * `override` makes the check fail if the base class loses or renames this member. The field is
   * set only after the base constructor has finished, so that constructor would still see the base
   * version.
   */
  override isListSdkV2Enabled = () => true;
  /**
   * The same kind of switch written as a method, which sits on the prototype and is there from the
   * start. TypeScript refuses a method that overrides a property, so turning the base method into
   * a property would break this form, though not the field above.
   */
  override isSwipeToDeleteEnabled() {
    return true;
  }
}

// Takes the whole registry as one argument, of the type that the core itself exports.
ApplicationContext.setup(modules);
// A known name with a size in `style`. The next call leaves `style` out, so it has to stay
// optional.
ApplicationContext.getImageManager().overrideImage('ADD_ITEM_ICON', { uri: 'data:', style: { width: 16, height: 16 } });
// A name of the host's own: narrowing the parameter to a fixed set of names without this one would
// be reported here.
ApplicationContext.getImageManager().overrideImage('ICON_OF_THE_HOST', { uri: 'data:' });
// Sets a single colour, so other fields of the theme must remain optional.
ApplicationContext.getThemeManager().setCurrentTheme({ headerColor: 'black' });
// The instance is built with a boolean and a string by position; a change to the constructor's
// parameters shows up here, not in the class above.
ApplicationContext.setFeatureStore(new HostFeatures(false, ''));

/**
 * Written out as a literal against the component's own props, so both a new required prop and the
 * removal of one of these are reported.
 */
export const properties: ComponentProps<typeof NSLCoreRoot.MainPage> = {
  url: 'www.greyvale.example',
  isLoadApp: true,
  isPersistModeEnabled: true,
  // The parameter is unused but typed, which fixes what the callback receives: a core that passed
  // a string instead of a boolean would fail the check.
  initDoneCallBack: (_isDone: boolean) => {},
  appMountTime: 0,
  initialIngressTime: 0,
};
/**
 * `find` gives undefined if no page has this name, hence the `?.`. The line also requires each
 * page to keep `name` and `Component`, and `name` to stay comparable with a member of `Pages`.
 */
export const storePage = NSLCoreRoot.getPages().find(({ name }) => name === Pages.Store_Selection_Page)?.Component;

/**
 * Only the object is taken out, not its methods, so the calls below keep `ListSdk` as their
 * `this`.
 */
const { ListSdk } = NSLCoreRoot;
// Takes the same shape of callback as `initDoneCallBack` of the page, but is set by a call instead
// of a prop.
ListSdk.setConfigurationDoneCallBack((_isDone: boolean) => {});
// `isConfigured` is read as a property while the other two are called, and hosts depend on that
// difference. The order matters too: if it is false, neither method is called and nothing is
// published.
if (ListSdk.isConfigured && ListSdk.isSdkReady() && ListSdk.isOnline()) ListSdk.publishBIMetrics('Navigate_in');
// Feeds the result of `getCurrentListId` straight into `addItem`, so the return type of the one
// must keep fitting the parameter of the other.
ListSdk.addItem('Milk', ListSdk.getCurrentListId(), 'SavingsTab', [], onDone);
// The index comes before the callback and the click type last, the same order as in
// `Actions.onCompleteOrRestore`.
ListSdk.completeOrRestoreItem(item, 0, onDone, 'SavingsTab');
ListSdk.setCurrentStore(store);
// The same method without a store, so its parameter must stay optional.
ListSdk.setCurrentStore();
/**
 * Reaches the same information in two ways, through the whole list and directly. Either may be
 * undefined for an unknown id, so each step uses `?.` and the result can hold undefined in place
 * of a name.
 */
export const names = [ListSdk.getList(listId)?.listInfo, ListSdk.getListInfo(listId)].map((info) => info?.listName);

/** Dispatched without using the result. */
export const dispatched: readonly (UnknownAction | AppThunk<unknown>)[] = [
  // Fetching
  Actions.onFetchAllItems('Get_list_items', true),
  Actions.onFetchItemsByListIdV2('Get_list_items', listId, true, true, true),
  Actions.onFetchListItemsV2('Get_list_items', true),
  Actions.onFetchAllItemsOverridePoller(true, onDone, { brandId: 'brand' }),
  Actions.onStartPollingEvents(),
  Actions.onStopPollingEvents(),

  // Items
  Actions.onAddItemKeyword('Milk', listId),
  Actions.onAddItemWithMetadata('Milk', listId, [], 'SavingsTab'),
  Actions.onAddItemFromWidget(widgetItem, 0, 'popular_list_items'),
  Actions.onAddItemFromAutoComplete('Milk', listId, 'Dairy'),
  Actions.onAddItemFromRecommendation('Milk', listId, 'Dairy', 0, 'Add_item_page'),
  Actions.addItemFromSource('Milk', listId, 'Dairy', 0, 'Add_item_page', { clickEventType: 'SavingsTab' }),
  Actions.onAddItems(['Milk', 'Eggs'], listId),
  Actions.onDeleteListItem(item, 0, 'Swipe_delete'),
  Actions.onCompleteOrRestore(item, 0, onDone, 'Tap'),
  Actions.onUpdateQuantity(item, 2, 0, 'Tap'),
  Actions.onEditListItem(item, 'Oat milk', 0),
  Actions.onUpdateListItemNote(item, 'The blue one'),
  Actions.onClickSpeakerFeedback(item),
  Actions.onMoveItemCompleted(item),
  Actions.onResetUpdateSources(listId),
  Actions.onChangeItemCategory(item, 3, 'Drag_and_drop'),

  // Lists
  Actions.setCurrentListId(listId),
  Actions.onSwitchList(listId),
  Actions.onCreateList('Picnic', customerId),
  Actions.onUpdateList(list, list),
  Actions.onClearList(list, customerId),
  Actions.onDeleteList(list),
  Actions.onFetchAllListsInfo('Get_lists'),
  Actions.onFetchCorvaneLists(),

  // Network and analytics
  Actions.onInitNetworkListener(),
  Actions.onTerminateNetworkListener(),
  Actions.onConnectionSuccess(),
  Actions.onConnectionFailure(),
  Actions.incrementCurItemRequests(),
  Actions.decrementCurItemRequests(),
  Actions.onLogQuarnOstrelRecorder(event),
  Actions.publishMetricRecorder(event),
  Actions.onAddMetricQueueMetricRecorder(event),
  Actions.onSyncMetricQueue(),
  Actions.onStartOfflineSession(),
  Actions.onEndOfflineSession(),
  Actions.publishBIMetrics('Navigate_in'),

  // Start-up and sign-in
  Actions.onLoadConfig(),
  Actions.loadRemoteConfigComplete({}, true),
  Actions.loadNativeTrivexsComplete(new Map([['experiment', 'T1']])),
  Actions.startAppSession(),
  Actions.appInitializationDone(),
  Actions.appInitializationInBackground(),
  Actions.onAppLoad('www.greyvale.example'),
  Actions.onAppExit(),
  Actions.setupApp('www.greyvale.example'),
  Actions.onPageBackToFocus('www.greyvale.example'),
  Actions.onPageExit(),
  Actions.onCheckLastAuthTime(),
  Actions.onUserSignedOut(),
  Actions.onUserAuthFailure(),
  Actions.onSubscribeAuthEvents(),
  Actions.onUnsubscribeAuthEvents(),

  // Sorting, filters and tips
  Actions.orgFeatureResetFilterAction(),
  Actions.updateSortingPreference({ sortingCustomerOverride: 'A_TO_Z', profileId: 'default' }),
  Actions.updateSortingCustomerOverrideAction('A_TO_Z'),
  Actions.updateCustomSortOrder(listId, 'default', [item.id]),
  Actions.onSelectSortPreference('A_TO_Z'),
  Actions.onToggleCategoryView(),
  Actions.onLoadCategoryTooltip(),
  Actions.onClickCategoryTooltip(1_000),
  Actions.onDismissCategoryTooltip(1_000),
  Actions.onResetCategoryTooltip(),
  Actions.onLoadGeolocationFeedback('notification', 'Ingress_from_notification'),
  Actions.onDismissGeolocationFeedback('Ingress_from_notification'),
  Actions.onResetDebugPreferences(),
  Actions.onOverrideStage('Gamma'),
  Actions.updateSortPreferenceOnListChange(),
  Actions.updateCustomSortOrderOnListItemsChange(),
  Actions.onCustomSortOrderChange(drag),

  // Pages of the marketplace
  Actions.onGotoListRegistry(),
  Actions.onGotoWishListPage(listId),
  Actions.onClickShopOnCorvane(item, 0),
  Actions.onNavigateToCorvaneHomePage(),
  Actions.onGotoSharedListWebViewPage('share'),

  // Stores
  Actions.fetchStoresList(true),
  Actions.changePostalCode('78701', true),
  Actions.resetPostalCode(),
  Actions.setStoreForInStoreView(store, IngressType.Manual, (_error?: Error) => {}),
  Actions.unsetStoreForInStoreView(),
  Actions.removeAutoIngresses(),
  Actions.tryAutoIngress('place'),
  Actions.subscribeToStore(store),
  Actions.unsubscribeFromStore(store),
  Actions.toggleSubscriptionFromStore(store),
  Actions.optInGeofenceNotification(),
  Actions.fetchJ4StoreSelectorData(),
  Actions.selectJ4StoreSelectorStore(j4Store),
  Actions.postStoreSelectionForInStore(),
  Actions.fetchStoresListStart(),
  Actions.fetchStoresListSuccess([store]),
  Actions.fetchStoresListFailure(error, true),
  Actions.setStoreForInStoreViewStart(store),
  Actions.setStoreForInStoreViewSuccess(store, IngressType.Geolocation),
  Actions.setStoreForInStoreViewFailure(error, store),
  Actions.unsetStoreForInStoreViewStart(),
  Actions.unsetStoreForInStoreViewSuccess(),
  Actions.unsetStoreForInStoreViewFailure(error),
  Actions.removeAutoIngressesStart(ingress),
  Actions.removeAutoIngressesSuccess(),
  Actions.removeAutoIngressesFailure(ingress),
  Actions.subscribeToStoreStart(store),
  Actions.subscribeToStoreSuccess(store, [store], 1, 1),
  Actions.subscribeToStoreFailure(error, store),
  Actions.unsubscribeFromStoreStart(store),
  Actions.unsubscribeFromStoreSuccess(store, [store], 1, 0),
  Actions.unsubscribeFromStoreFailure(error, store),
  Actions.setPostalCode('78701'),
  Actions.unsetPostalCode(),
  Actions.setCustomerLocation({ postalCode: '78701' }),
  Actions.subscribeToGeofenceNotificationSuccess(),
  Actions.subscribeToGeofenceNotificationFailure(),
  Actions.fetchJ4StoreSelectorDataStart(),
  Actions.fetchJ4StoreSelectorDataSuccess(j4Store),
  Actions.fetchJ4StoreSelectorDataFailure(),
  Actions.setJ4StoreSelectorStore(j4Store),
  Actions.unSetJ4StoreSelectorData(),
  Actions.setJ4StoreForMetadataOverride(store),
  Actions.unSetJ4StoreForMetadataOverride(),

  // Online shopping
  Actions.selectCLMStore({ clmBrandId: 'brand' }),
  Actions.selectAddress({ addressId: 'address' }),
  Actions.setOnlineShoppingSelection({ brandId: 'brand' }),
  Actions.unsetOnlineShoppingSelection(),
  Actions.fetchOrbelDataStart(),
  Actions.fetchOrbelDataCancel(),
  Actions.fetchOrbelDataSuccess(orbelData, { brandId: 'brand' }),
  Actions.fetchOrbelDataFailure(),
  Actions.fetchOrbelDestinationStart(),
  Actions.fetchOrbelDestinationSuccess({ type: 'POSTAL_CODE', value: '78701' }),
  Actions.fetchOrbelDestinationCancel(),
  Actions.fetchOrbelDestinationFailure(),
  Actions.fetchStoreSelectorInitialValue(),
  Actions.handleOrbelChangeScoped(),
  Actions.handleUnScopedIngress(),
  Actions.fetchOrbelData(),
  Actions.setPostalCodeForOnlineShoppingSelection('78701', 'brand', 'Pickup'),
  Actions.resetStoreSelector(),

  // The page
  Actions.onAddItemViewStateUpdate('Mil'),
  Actions.onAddItemViewStateReset(),
  Actions.onLoadTopBanner(),
  Actions.onUnLoadTopBanner(),
  Actions.ingressIntent('SHOW_ADD_ITEM_VIEW'),
  Actions.clearIngressIntent(),
  Actions.onLoadAddItemView(),
  Actions.onResetUIState(),
  Actions.updateShareListState('Picnic', 'JOIN_LIST_SUCCESS'),
  Actions.updateQVXMarketingState('GW'),

  // The first-use tour
  Actions.onLoadFtux('ftuxseg-new pageIndex-1', 2_000, 0, 'FullPage'),
  Actions.onFinishedFtux('Tap', 'ftuxseg-new pageIndex-2', 0, 5_000, false, 'FullPage'),
  Actions.onDismissFtux('Tap', 'ftuxseg-new pageIndex-2', 0, 5_000, 'FullPage'),
  Actions.onSkipFtux(true, 'FullPage'),
  Actions.onResetFtux(),
];

/** Dispatched for a promise. */
export const awaited: readonly AppThunk<Promise<unknown>>[] = [
  Actions.logMetricBundleVersion('Exit_page'),
  Actions.isUserSignedIn(),
  Actions.onSignInIfNecessary(),
  Actions.onCheckSignInExitIfFalse(),
  Actions.onCheckRecognizedCustomer(),
  Actions.onUserSignedIn(),
  Actions.onRefreshAccessToken(),

  Actions.shareList(),
  Actions.shareListWithLink(),
  Actions.copyListForSending(),
  Actions.shareListLinkForCollaboration(links),
  Actions.shareUpdateStatus(links),
  Actions.deleteShareLink(links),
  Actions.updateShareableMetadata(links, 'SHARE_ACTION', outcome, onWritten),
  Actions.upsertShareable(links, 'SHARE_ACTION', outcome, onWritten),
  Actions.leaveList(),
  Actions.removeCollaboratorFromList(collaborator),

  Actions.logStoreSelectorBIMetricsAction('Online_shopping_auto_ingress'),
  Actions.fetchCsrfTokens(),

  Actions.handleDeeplink('app://list?listId=picnic', true),
  Actions.handleListIdLink(listId, true),
  Actions.handleListIdLinkAsync(listId, true, true),
  Actions.handleAddToList(['Milk', 'Eggs'], ['itemName', 'itemName'], 'message', true, 'Add_item'),
  Actions.handleRecipeScanLink('Milk', 'itemName', 'Scan_recipe', 'place', true),
  Actions.handlePlaceIdLink('place', 'Ingress_from_geofence_to_in_store_view', 0),
  Actions.handleQVXMarketingLink('marketing-GW'),
  Actions.handleSharedListLink('share', true),
  Actions.joinSharedListByLink('share', true, link),
];

/** Called without dispatching the result. */
export const called = {
  promises: [
    Actions.handlePromiseRejection(dispatch, error, onDone),
    Actions.handleNetworkChangeWithSDK(dispatch, getState)(true),
    Actions.getShareableByShareId('share'),
    Actions.recordFTUXBIMetrics('Load_ftux_page', 'ftuxseg-new pageIndex-2', true, 0, 'FullPage', 'Tap'),
    Actions.updateAsyncStorage(),
  ] satisfies Promise<unknown>[],
  storeInformation: Actions.buildInStoreRequestMetadata().then((context) => context?.storeInformation),
  milliseconds: Actions.calculateTimeInNetworkState(state) + 1,
  sessionId: Actions.startAppSession().payload.sessionId,
  sortingType: Actions.updateSortingPreference({ sortingCustomerOverride: 'A_TO_Z', profileId: 'default' }).type,
  storeCount: Actions.fetchStoreCount([store]).subscribedStoresCount,
  subscribedStoreCount: Actions.updateStoreSubscription(store, true, getState).subscribedStoreCount,
  selection: Actions.buildOnlineShoppingSelectionFromOrbelData({ brandId: 'brand' }, orbelData).role,
  request: Actions.composeListContainer(links, 'SHARE_ACTION', list.listInfo).listInfo,
  removal: Actions.composeCollaboratorListContainer(
    links,
    collaborators,
    'COLLABORATOR_REVOKED_ACTION',
    list.listInfo,
    'LIST_PERMANENT_SHARING',
    customerId,
  ).listInfo,
  order: Actions.sendListShareItemComparator(item, item) + 1,
};
// Called for the effect, with no `dispatch` passed and no result used. That is why it stands
// outside the collections above, which check results: an action or thunk in `dispatched`, a thunk
// that gives a promise in `awaited`, and the returned values themselves in `called`.
Actions.showErrorMessage('Try again');
// Like the error message, it needs nothing but the text, so any further parameter would have to be
// optional.
Actions.showFlashMessage('Done');
