import { createDisplayAdService } from '~/actions/ads/displayAdService';
import { getAppStore } from '~/actions/appStore';
import { createConnection } from '~/actions/connectivity/connection';
import { onResumePollingEvents, onStopPollingEvents } from '~/actions/fetch/poller';
import { ListService } from '~/actions/listService/listService';
import { createAppMetrics } from '~/actions/metrics/appMetrics';
import { onSyncMetricQueue } from '~/actions/metrics/metricQueue';
import { onEndOfflineSession, onStartOfflineSession } from '~/actions/metrics/offlineSession';
import { createProfilesService } from '~/actions/profiles/profilesService';
import { createShoppingServices } from '~/actions/shopping/shoppingServices';
import { createStoreSelectors } from '~/actions/shopping/storeSelector/storeSelectors';
import { AuthenticationHandler } from '~/actions/signIn/authenticationHandler';
import { onRefreshAccessToken } from '~/actions/signIn/signIn';
import { FeedbackService } from '~/actions/stores/feedbackService';
import { createLocationService } from '~/actions/stores/locationService';
import { StoreService } from '~/actions/stores/storeService';
import { createAutoCompleteService } from '~/actions/suggestions/autoComplete';
import type { AppServices } from '~/actions/thunk';
import { AppSessionData } from '~/core/context/appSessionData';
import type { Device, LocationPermission } from '~/platform/interfaces';
import type { SdkTools } from '~/sdk/config/tools';

type Dependencies = Pick<
  AppServices,
  | 'applicationContext'
  | 'listApi'
  | 'connectivity'
  | 'lifecycle'
  | 'storage'
  | 'lorunService'
  | 'viroModule'
  | 'openShareSheet'
> & {
  readonly tools: SdkTools;
  readonly device: Pick<Device, 'screen' | 'os'>;
  readonly locationPermission: LocationPermission;
};

/**
 * Creates the services that thunks receive as their third argument. State store and host modules don't exist yet, so
 * services get functions that look them up later.
 */
export function createAppServices({ tools, device, listApi, locationPermission, ...rest }: Dependencies): AppServices {
  const { clock, timers, randomBytes, modules, kova, getQueueOwner } = tools;
  const getStore = () => getAppStore(listApi);

  const metrics = createAppMetrics({ clock, randomBytes, device, getStore });
  const authenticationHandler = new AuthenticationHandler(timers, modules.getAuthService, tools.authTokenGetter, () => {
    getStore()
      .dispatch(onRefreshAccessToken())
      .catch(() => undefined);
  });
  const serviceDependencies = {
    ...tools,
    ...rest,
    getAccessToken: authenticationHandler.getAccessTokenFromZENTRYOrSignIn,
    getState: () => getStore().getState(),
  };
  const locationService = createLocationService({ ...rest, metrics, locationPermission });
  return {
    ...rest,
    clock,
    timers,
    randomBytes,
    modules,
    kova,
    getQueueOwner,
    listApi,
    metrics,
    authenticationHandler,
    displayAdService: createDisplayAdService(tools, () => rest.applicationContext.getSessionInfo().sessionId),
    ...createShoppingServices(tools, () => getStore().getState()),
    storeSelectors: createStoreSelectors(getStore),
    autoCompleteService: createAutoCompleteService(serviceDependencies),
    appSession: new AppSessionData(modules, randomBytes),
    listService: new ListService(serviceDependencies),
    locationService,
    storeService: new StoreService({ ...serviceDependencies, listApi, locationService, os: device.os }),
    profilesService: createProfilesService(serviceDependencies),
    feedbackService: new FeedbackService(serviceDependencies),
    connection: createConnection(listApi, metrics, {
      online: [onEndOfflineSession, onSyncMetricQueue, onResumePollingEvents],
      offline: [onStartOfflineSession, onStopPollingEvents],
    }),
  };
}
