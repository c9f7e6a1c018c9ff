/**
 * The application's action types and actions in one place, for code outside of it that has the store. Nothing in here
 * imports this: each action is taken from the file that declares it.
 */

import * as network from '~/actions/connectivity/network';
import * as deepLinks from '~/actions/deeplinks/handleDeeplink';
import * as itemLinks from '~/actions/deeplinks/itemLinks';
import * as joinSharedList from '~/actions/deeplinks/joinSharedList';
import * as listLink from '~/actions/deeplinks/listLink';
import * as placeLink from '~/actions/deeplinks/placeLink';
import * as sharedListLink from '~/actions/deeplinks/sharedListLink';
import * as allItems from '~/actions/fetch/fetchAllItems';
import * as listItems from '~/actions/fetch/fetchListItems';
import * as inStoreRequest from '~/actions/fetch/inStoreRequest';
import * as poller from '~/actions/fetch/poller';
import * as rejection from '~/actions/fetch/rejection';
import * as addItems from '~/actions/items/addItems';
import * as changeItems from '~/actions/items/changeItems';
import * as changeLists from '~/actions/lists/changeLists';
import * as listsInfo from '~/actions/lists/listsInfo';
import * as switchList from '~/actions/lists/switchList';
import * as wishLists from '~/actions/lists/wishLists';
import * as metricQueue from '~/actions/metrics/metricQueue';
import * as offlineSession from '~/actions/metrics/offlineSession';
import * as publishBIMetrics from '~/actions/metrics/publishBIMetrics';
import * as navigation from '~/actions/navigation';
import * as categoryView from '~/actions/organize/categoryView';
import * as changeCategory from '~/actions/organize/changeCategory';
import * as customOrder from '~/actions/organize/customOrder';
import * as debugPreferences from '~/actions/organize/debugPreferences';
import * as dropItem from '~/actions/organize/dropItem';
import * as geolocationFeedback from '~/actions/organize/geolocationFeedback';
import * as sorting from '~/actions/organize/sorting';
import * as collaborators from '~/actions/sharing/collaborators';
import * as links from '~/actions/sharing/links';
import * as sendList from '~/actions/sharing/sendList';
import * as shareList from '~/actions/sharing/shareList';
import * as csrfTokens from '~/actions/shopping/csrfTokens';
import * as customer from '~/actions/signIn/customer';
import * as signIn from '~/actions/signIn/signIn';
import * as autoIngress from '~/actions/stores/autoIngress';
import * as chooseStore from '~/actions/stores/chooseStore';
import * as findStores from '~/actions/stores/findStores';
import * as j4Store from '~/actions/stores/j4StoreActions';
import * as saveStores from '~/actions/stores/saveStores';
import * as ftux from '~/actions/tour/ftux';
import { updateAsyncStorage } from '~/actions/tour/lastUsage';
import { setCurrentListId } from '~/sdk/state/listActions';
import { decrementCurItemRequests, incrementCurItemRequests } from '~/sdk/state/network';
import { ActionType } from '~/state/actionTypes';
import { appInitializationDone, appInitializationInBackground, startAppSession } from '~/state/appState';
import { onResetFtux } from '~/state/ftux';
import { loadNativeTrivexsComplete, loadRemoteConfigComplete } from '~/state/remoteConfig';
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
import * as loadApp from './loadApp';
import * as page from './page';
import * as configuration from './remoteConfig';

export const CoreActions = {
  ...ActionType,
  ...addItems,
  ...changeItems,
  ...allItems,
  ...listItems,
  ...poller,
  ...rejection,
  ...inStoreRequest,
  ...changeLists,
  ...listsInfo,
  ...switchList,
  setCurrentListId,
  ...network,
  incrementCurItemRequests,
  decrementCurItemRequests,
  ...metricQueue,
  ...offlineSession,
  ...publishBIMetrics,
  ...configuration,
  loadRemoteConfigComplete,
  loadNativeTrivexsComplete,
  ...appLifecycle,
  ...loadApp,
  ...page,
  startAppSession,
  appInitializationDone,
  appInitializationInBackground,
  ...customer,
  ...signIn,
  ...sorting,
  ...customOrder,
  ...dropItem,
  ...categoryView,
  ...geolocationFeedback,
  ...debugPreferences,
  ...shareList,
  ...sendList,
  ...links,
  ...collaborators,
  ...navigation,
  ...changeCategory,
  ...chooseStore,
  ...findStores,
  ...saveStores,
  ...autoIngress,
  ...j4Store,
  ...wishLists,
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
  ...ftux,
  onResetFtux,
  updateAsyncStorage,
};
