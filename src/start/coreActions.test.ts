import { expect, test } from 'vitest';
import { ActionType } from '~/state/actionTypes';
import { CoreActions } from './nslCoreRoot';

// Hosts call these by name: don't rename or remove any. Add each new action here.
const names = `
  onFetchAllItems onFetchAllItemsOverridePoller onFetchItemsByListIdV2 onFetchListItemsV2 onStartPollingEvents
  onStopPollingEvents handlePromiseRejection buildInStoreRequestMetadata

  onAddItemKeyword onAddItemWithMetadata onAddItems onAddItemFromWidget onAddItemFromAutoComplete
  onAddItemFromRecommendation addItemFromSource onDeleteListItem onCompleteOrRestore onUpdateQuantity onEditListItem
  onUpdateListItemNote onClickSpeakerFeedback onMoveItemCompleted onResetUpdateSources

  setCurrentListId onSwitchList onCreateList onUpdateList onClearList onDeleteList onFetchAllListsInfo
  onFetchCorvaneLists

  calculateTimeInNetworkState onInitNetworkListener onTerminateNetworkListener handleNetworkChangeWithSDK
  onConnectionSuccess onConnectionFailure incrementCurItemRequests decrementCurItemRequests

  onLogQuarnOstrelRecorder publishMetricRecorder onSyncMetricQueue onAddMetricQueueMetricRecorder
  onStartOfflineSession onEndOfflineSession publishBIMetrics logMetricBundleVersion

  onLoadConfig loadRemoteConfigComplete loadNativeTrivexsComplete startAppSession appInitializationDone
  appInitializationInBackground onAppLoad onAppExit setupApp onPageBackToFocus onPageExit

  onCheckLastAuthTime onUserSignedIn isUserSignedIn onSignInIfNecessary onCheckSignInExitIfFalse
  onCheckRecognizedCustomer onUserAuthFailure onRefreshAccessToken onUserSignedOut onSubscribeAuthEvents
  onUnsubscribeAuthEvents

  orgFeatureResetFilterAction updateSortingPreference updateSortingCustomerOverrideAction
  updateSortPreferenceOnListChange onSelectSortPreference updateCustomSortOrder
  updateCustomSortOrderOnListItemsChange onCustomSortOrderChange onChangeItemCategory

  onToggleCategoryView onLoadCategoryTooltip onClickCategoryTooltip onDismissCategoryTooltip onResetCategoryTooltip
  onLoadGeolocationFeedback onDismissGeolocationFeedback onResetDebugPreferences onOverrideStage

  shareList shareListWithLink copyListForSending sendListShareItemComparator shareListLinkForCollaboration
  shareUpdateStatus deleteShareLink updateShareableMetadata upsertShareable getShareableByShareId
  composeListContainer leaveList removeCollaboratorFromList composeCollaboratorListContainer showErrorMessage
  showFlashMessage

  onGotoListRegistry onGotoWishListPage onClickShopOnCorvane onNavigateToCorvaneHomePage onGotoSharedListWebViewPage

  fetchStoresList changePostalCode resetPostalCode setStoreForInStoreView unsetStoreForInStoreView
  postStoreSelectionForInStore tryAutoIngress removeAutoIngresses subscribeToStore unsubscribeFromStore
  toggleSubscriptionFromStore optInGeofenceNotification fetchJ4StoreSelectorData selectJ4StoreSelectorStore
  fetchStoreCount updateStoreSubscription

  fetchStoresListStart fetchStoresListSuccess fetchStoresListFailure setStoreForInStoreViewStart
  setStoreForInStoreViewSuccess setStoreForInStoreViewFailure unsetStoreForInStoreViewStart
  unsetStoreForInStoreViewSuccess unsetStoreForInStoreViewFailure removeAutoIngressesStart
  removeAutoIngressesSuccess removeAutoIngressesFailure subscribeToStoreStart subscribeToStoreSuccess
  subscribeToStoreFailure unsubscribeFromStoreStart unsubscribeFromStoreSuccess unsubscribeFromStoreFailure
  setPostalCode unsetPostalCode setCustomerLocation subscribeToGeofenceNotificationSuccess
  subscribeToGeofenceNotificationFailure fetchJ4StoreSelectorDataStart fetchJ4StoreSelectorDataSuccess
  fetchJ4StoreSelectorDataFailure setJ4StoreSelectorStore unSetJ4StoreSelectorData setJ4StoreForMetadataOverride
  unSetJ4StoreForMetadataOverride

  selectCLMStore selectAddress setOnlineShoppingSelection unsetOnlineShoppingSelection fetchOrbelDataStart
  fetchOrbelDataCancel fetchOrbelDataSuccess fetchOrbelDataFailure fetchOrbelDestinationStart
  fetchOrbelDestinationSuccess fetchOrbelDestinationCancel fetchOrbelDestinationFailure
  fetchStoreSelectorInitialValue handleOrbelChangeScoped handleUnScopedIngress fetchOrbelData
  buildOnlineShoppingSelectionFromOrbelData setPostalCodeForOnlineShoppingSelection resetStoreSelector
  logStoreSelectorBIMetricsAction fetchCsrfTokens

  onAddItemViewStateUpdate onAddItemViewStateReset onLoadTopBanner onUnLoadTopBanner ingressIntent
  clearIngressIntent onLoadAddItemView onResetUIState updateShareListState updateQVXMarketingState

  handleDeeplink handleQVXMarketingLink handleListIdLink handleListIdLinkAsync handleAddToList handleRecipeScanLink
  handlePlaceIdLink handleSharedListLink joinSharedListByLink

  onLoadFtux onFinishedFtux onDismissFtux onSkipFtux onResetFtux recordFTUXBIMetrics updateAsyncStorage
`;

test('offers hosts every action under its own name, and no helpers', () => {
  const actions = Object.entries(CoreActions).filter(([name]) => !(name in ActionType));
  expect(actions.map(([name]) => name).sort()).toEqual(names.trim().split(/\s+/).sort());
  expect(actions.filter(([, action]) => typeof action !== 'function')).toEqual([]);
  expect(CoreActions).toMatchObject(ActionType);
});
