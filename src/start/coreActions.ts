/**
 * All action types, and the actions that hosts can dispatch to the state store. Spread a module only if all its exports
 * are for hosts. If it gets another one, list the previous ones instead: hosts need them.
 */

import {
  onConnectionFailure,
  onConnectionSuccess,
  onInitNetworkListener,
  onTerminateNetworkListener,
} from '~/actions/connectivity/network';
import * as debugPreferences from '~/actions/debugPreferences';
import * as deepLinks from '~/actions/deeplinks/handleDeeplink';
import * as itemLinks from '~/actions/deeplinks/itemLinks';
import * as joinSharedList from '~/actions/deeplinks/joinSharedList';
import * as listLink from '~/actions/deeplinks/listLink';
import * as placeLink from '~/actions/deeplinks/placeLink';
import * as sharedListLink from '~/actions/deeplinks/sharedListLink';
import * as allItems from '~/actions/fetch/fetchAllItems';
import { onFetchListItemsV2 } from '~/actions/fetch/fetchListItems';
import { onStartPollingEvents, onStopPollingEvents } from '~/actions/fetch/poller';
import { handlePromiseRejection } from '~/actions/fetch/rejection';
import * as addItems from '~/actions/items/addItems';
import {
  onClickSpeakerFeedback,
  onCompleteOrRestore,
  onEditListItem,
  onMoveItemCompleted,
  onResetUpdateSources,
  onUpdateListItemNote,
  onUpdateQuantity,
} from '~/actions/items/changeItems';
import * as changeLists from '~/actions/lists/changeLists';
import * as listsInfo from '~/actions/lists/listsInfo';
import * as switchList from '~/actions/lists/switchList';
import * as wishLists from '~/actions/lists/wishLists';
import * as metricQueue from '~/actions/metrics/metricQueue';
import * as offlineSession from '~/actions/metrics/offlineSession';
import * as publishBIMetrics from '~/actions/metrics/publishBIMetrics';
import {
  onClickShopOnCorvane,
  onGotoListRegistry,
  onGotoSharedListWebViewPage,
  onGotoWishListPage,
  onNavigateToCorvaneHomePage,
} from '~/actions/navigation';
import * as categoryView from '~/actions/organize/categoryView';
import { onChangeItemCategory } from '~/actions/organize/changeCategory';
import * as customOrder from '~/actions/organize/customOrder';
import { onCustomSortOrderChange } from '~/actions/organize/dropItem';
import {
  onSelectSortPreference,
  orgFeatureResetFilterAction,
  updateSortingCustomerOverrideAction,
  updateSortPreferenceOnListChange,
} from '~/actions/organize/sorting';
import * as collaborators from '~/actions/sharing/collaborators';
import {
  composeListContainer,
  deleteShareLink,
  shareUpdateStatus,
  updateShareableMetadata,
  upsertShareable,
} from '~/actions/sharing/links';
import * as sendList from '~/actions/sharing/sendList';
import * as shareList from '~/actions/sharing/shareList';
import * as csrfTokens from '~/actions/shopping/csrfTokens';
import * as onlineSelection from '~/actions/shopping/onlineSelection';
import { onCheckLastAuthTime, onUserSignedIn } from '~/actions/signIn/customer';
import * as signIn from '~/actions/signIn/signIn';
import * as autoIngress from '~/actions/stores/autoIngress';
import {
  postStoreSelectionForInStore,
  setStoreForInStoreView,
  unsetStoreForInStoreView,
} from '~/actions/stores/chooseStore';
import * as findStores from '~/actions/stores/findStores';
import * as geolocationFeedback from '~/actions/stores/geolocationFeedback';
import * as j4Store from '~/actions/stores/j4StoreActions';
import * as saveStores from '~/actions/stores/saveStores';
import { onLoadFtux, onSkipFtux } from '~/actions/tour/ftux';
import { showErrorMessage, showFlashMessage } from '~/resources/notices';
import {
  fetchStoresListFailure,
  fetchStoresListStart,
  fetchStoresListSuccess,
  setCustomerLocation,
  setPostalCode,
  subscribeToStoreFailure,
  subscribeToStoreStart,
  subscribeToStoreSuccess,
  unsetPostalCode,
  unsubscribeFromStoreFailure,
  unsubscribeFromStoreStart,
  unsubscribeFromStoreSuccess,
} from '~/sdk/activities/places/storeActions';
import { fetchStoreCount } from '~/sdk/activities/places/storeList';
import { setCurrentListId } from '~/sdk/state/listActions';
import { decrementCurItemRequests, incrementCurItemRequests } from '~/sdk/state/network';
import { ActionType } from '~/state/actionTypes';
import { appInitializationDone, appInitializationInBackground } from '~/state/appState';
import { onResetFtux } from '~/state/ftux';
import { addToMetricQueue } from '~/state/metric';
import { loadNativeTrivexsComplete, loadRemoteConfigComplete } from '~/state/remoteConfig';
import { selectAddress, selectCLMStore } from '~/state/shopping/clmStoreConfig';
import {
  fetchOrbelDataCancel,
  fetchOrbelDataFailure,
  fetchOrbelDataStart,
  fetchOrbelDataSuccess,
  fetchOrbelDestinationCancel,
  fetchOrbelDestinationFailure,
  fetchOrbelDestinationStart,
  fetchOrbelDestinationSuccess,
  setOnlineShoppingSelection,
  unsetOnlineShoppingSelection,
} from '~/state/shopping/onlineShoppingSelection';
import {
  fetchJ4StoreSelectorDataFailure,
  fetchJ4StoreSelectorDataStart,
  fetchJ4StoreSelectorDataSuccess,
  removeAutoIngressesFailure,
  removeAutoIngressesStart,
  removeAutoIngressesSuccess,
  setJ4StoreForMetadataOverride,
  setJ4StoreSelectorStore,
  subscribeToGeofenceNotificationFailure,
  subscribeToGeofenceNotificationSuccess,
  unSetJ4StoreForMetadataOverride,
  unSetJ4StoreSelectorData,
} from '~/state/stores/store';
import {
  setStoreForInStoreViewFailure,
  setStoreForInStoreViewStart,
  unsetStoreForInStoreViewFailure,
  unsetStoreForInStoreViewStart,
  unsetStoreForInStoreViewSuccess,
} from '~/state/stores/storeChoice';
import {
  clearIngressIntent,
  ingressIntent,
  onAddItemViewStateReset,
  onAddItemViewStateUpdate,
  onLoadAddItemView,
  onLoadTopBanner,
  onResetUIState,
  onUnLoadTopBanner,
  updateQVXMarketingState,
  updateShareListState,
} from '~/state/uiState';
import * as appLifecycle from './appLifecycle';
import * as bundleVersion from './bundleVersion';
import { core } from './core';
import { createHostActions } from './hostActions';
import { onPageBackToFocus, onPageExit, setupApp } from './page';
import * as configuration from './remoteConfig';

export const CoreActions = {
  ...ActionType,

  ...allItems,
  onFetchListItemsV2,
  onStartPollingEvents,
  onStopPollingEvents,
  handlePromiseRejection,
  ...addItems,
  onCompleteOrRestore,
  onUpdateQuantity,
  onEditListItem,
  onUpdateListItemNote,
  onClickSpeakerFeedback,
  onMoveItemCompleted,
  onResetUpdateSources,

  setCurrentListId,
  ...switchList,
  ...changeLists,
  ...listsInfo,

  onInitNetworkListener,
  onTerminateNetworkListener,
  onConnectionSuccess,
  onConnectionFailure,
  incrementCurItemRequests,
  decrementCurItemRequests,

  ...metricQueue,
  onAddMetricQueueMetricRecorder: addToMetricQueue,
  ...offlineSession,
  ...publishBIMetrics,

  ...configuration,
  loadRemoteConfigComplete,
  loadNativeTrivexsComplete,

  appInitializationDone,
  appInitializationInBackground,
  ...appLifecycle,
  setupApp,
  onPageBackToFocus,
  onPageExit,

  onCheckLastAuthTime,
  onUserSignedIn,
  ...signIn,

  orgFeatureResetFilterAction,
  updateSortingCustomerOverrideAction,
  updateSortPreferenceOnListChange,
  onSelectSortPreference,
  ...customOrder,
  onCustomSortOrderChange,
  ...categoryView,
  ...geolocationFeedback,
  ...debugPreferences,

  ...shareList,
  ...sendList,
  shareUpdateStatus,
  deleteShareLink,
  updateShareableMetadata,
  upsertShareable,
  composeListContainer,
  ...collaborators,
  showErrorMessage,
  showFlashMessage,

  onGotoListRegistry,
  onGotoWishListPage,
  onClickShopOnCorvane,
  onNavigateToCorvaneHomePage,
  onGotoSharedListWebViewPage,

  onChangeItemCategory,

  ...findStores,
  setStoreForInStoreView,
  unsetStoreForInStoreView,
  postStoreSelectionForInStore,
  ...autoIngress,
  ...saveStores,
  ...j4Store,
  fetchStoreCount,
  fetchStoresListStart,
  fetchStoresListSuccess,
  fetchStoresListFailure,
  setStoreForInStoreViewStart,
  setStoreForInStoreViewFailure,
  unsetStoreForInStoreViewStart,
  unsetStoreForInStoreViewSuccess,
  unsetStoreForInStoreViewFailure,
  removeAutoIngressesStart,
  removeAutoIngressesSuccess,
  removeAutoIngressesFailure,
  subscribeToStoreStart,
  subscribeToStoreSuccess,
  subscribeToStoreFailure,
  unsubscribeFromStoreStart,
  unsubscribeFromStoreSuccess,
  unsubscribeFromStoreFailure,
  setPostalCode,
  unsetPostalCode,
  setCustomerLocation,
  subscribeToGeofenceNotificationSuccess,
  subscribeToGeofenceNotificationFailure,
  fetchJ4StoreSelectorDataStart,
  fetchJ4StoreSelectorDataSuccess,
  fetchJ4StoreSelectorDataFailure,
  setJ4StoreSelectorStore,
  unSetJ4StoreSelectorData,
  setJ4StoreForMetadataOverride,
  unSetJ4StoreForMetadataOverride,

  ...wishLists,

  selectCLMStore,
  selectAddress,

  setOnlineShoppingSelection,
  unsetOnlineShoppingSelection,
  fetchOrbelDataStart,
  fetchOrbelDataCancel,
  fetchOrbelDataSuccess,
  fetchOrbelDataFailure,
  fetchOrbelDestinationStart,
  fetchOrbelDestinationSuccess,
  fetchOrbelDestinationCancel,
  fetchOrbelDestinationFailure,
  ...onlineSelection,

  ...csrfTokens,

  onAddItemViewStateUpdate,
  onAddItemViewStateReset,
  onLoadTopBanner,
  onUnLoadTopBanner,
  ingressIntent,
  clearIngressIntent,
  onLoadAddItemView,
  onResetUIState,
  updateShareListState,
  updateQVXMarketingState,

  ...deepLinks,
  ...listLink,
  ...itemLinks,
  ...placeLink,
  ...sharedListLink,
  ...joinSharedList,

  ...bundleVersion,

  onLoadFtux,
  onSkipFtux,
  onResetFtux,

  // Last: some of them replace actions of the modules above.
  ...createHostActions(core.services),
};
