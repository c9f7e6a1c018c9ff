/**
 * The application's action types and actions in one place, for code outside of it that has the store. Nothing in here
 * imports this: each action is taken from the file that declares it.
 */
import * as deepLinks from '~/deeplinks/state/handleDeeplink';
import { setCurrentListId } from '~/sdk/state/listActions';
import { decrementCurItemRequests, incrementCurItemRequests } from '~/sdk/state/network';
import * as sharing from '~/sharing/shareList';
import * as csrfTokens from '~/shopping/state/csrfTokens';
import { ActionType } from '~/state/actionTypes';
import { appInitializationDone, appInitializationInBackground, startAppSession } from '~/state/appState';
import * as network from '~/state/connectivity/network';
import * as allItems from '~/state/fetch/fetchAllItems';
import * as listItems from '~/state/fetch/fetchListItems';
import * as inStoreRequest from '~/state/fetch/inStoreRequest';
import * as poller from '~/state/fetch/poller';
import * as rejection from '~/state/fetch/rejection';
import * as addItems from '~/state/items/addItems';
import * as changeItems from '~/state/items/changeItems';
import * as changeLists from '~/state/lists/changeLists';
import * as listsInfo from '~/state/lists/listsInfo';
import * as switchList from '~/state/lists/switchList';
import * as wishLists from '~/state/lists/wishLists';
import * as metricQueue from '~/state/metrics/metricQueue';
import * as offlineSession from '~/state/metrics/offlineSession';
import * as publishBIMetrics from '~/state/metrics/publishBIMetrics';
import * as navigation from '~/state/navigation';
import * as categoryView from '~/state/organise/categoryView';
import * as changeCategory from '~/state/organise/changeCategory';
import * as customOrder from '~/state/organise/customOrder';
import * as debugPreferences from '~/state/organise/debugPreferences';
import * as dropItem from '~/state/organise/dropItem';
import * as geolocationFeedback from '~/state/organise/geolocationFeedback';
import * as sorting from '~/state/organise/sorting';
import { loadNativeTrivexsComplete, loadRemoteConfigComplete } from '~/state/remoteConfig';
import * as customer from '~/state/signIn/customer';
import * as signIn from '~/state/signIn/signIn';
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
import * as chooseStore from '~/stores/state/chooseStore';
import * as j4Store from '~/stores/state/j4StoreActions';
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
  ...sharing,
  ...navigation,
  ...changeCategory,
  ...chooseStore,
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
  ...bundleVersion,
};
