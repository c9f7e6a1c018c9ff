/**
 * Searches for stores, and subscriptions to notifications near a store. The application calls only
 * `getListOfStoresAsync`: the others are for hosts.
 */

import type { EventProperties, RequestContext } from '~/sdk/model/callerContext';
import { GetListOfStoresActivity, ResetPostalCodeActivity } from '../activities/places/fetchStores';
import { SubscribeStoreLocationActivity, UnsubscribeStoreLocationActivity } from '../activities/places/subscribeStore';
import type { SdkTools } from '../config/tools';
import { EVENT } from '../model/events';
import type { Geolocation, IStore } from '../model/stores';
import type { TaskDispatcher } from '../queue/taskDispatcher';

export const createStoreOperations = (tools: SdkTools, execute: TaskDispatcher['execute']) => ({
  subscribeToStoreAsync: (...[store, storeList, isEnabled, ...rest]: SubscriptionArguments) =>
    execute(new SubscribeStoreLocationActivity(tools, store, storeList, isEnabled, EVENT.SUBSCRIBE_TO_STORE, ...rest)),
  unsubscribeFromStoreAsync: (...[store, storeList, isEnabled, ...rest]: SubscriptionArguments) =>
    execute(
      new UnsubscribeStoreLocationActivity(tools, store, storeList, isEnabled, EVENT.UNSUBSCRIBE_FROM_STORE, ...rest),
    ),

  getListOfStoresAsync: (isSubscribed: boolean, ...search: StoreSearchArguments) =>
    execute(new GetListOfStoresActivity(tools, isSubscribed, EVENT.FETCH_STORES, ...search)),

  /** `message` is the error message for the customer if no store is found. */
  changePostalCodeAsync: (
    isSubscribed: boolean,
    postalCode: string,
    storeList: Stores,
    message: string,
    selectedStore?: IStore | null,
    contextHeader?: RequestContext | null,
    additionalBIParam?: EventProperties | null,
  ) =>
    execute(
      new ResetPostalCodeActivity(
        tools,
        isSubscribed,
        EVENT.CHANGE_POSTAL_CODE,
        storeList,
        postalCode,
        selectedStore,
        contextHeader,
        message,
        additionalBIParam,
      ),
    ),
  resetPostalCodeAsync: (
    isSubscribed: boolean,
    storeList: Stores,
    contextHeader?: RequestContext | null,
    selectedStore?: IStore | null,
    additionalBIParam?: EventProperties | null,
  ) =>
    execute(
      new ResetPostalCodeActivity(
        tools,
        isSubscribed,
        EVENT.RESET_POSTAL_CODE,
        storeList,
        null,
        selectedStore,
        contextHeader,
        null,
        additionalBIParam,
      ),
    ),
});

type Stores = readonly IStore[] | null | undefined;
type SubscriptionArguments = [
  storeInfo: IStore,
  storeList: Stores,
  isGeofenceFeatureEnabled: boolean,
  contextHeader?: RequestContext | null,
  additionalBIParam?: EventProperties | null,
];
type StoreSearchArguments = [
  geolocation?: Geolocation | null,
  storeList?: Stores,
  postalCode?: string | null,
  selectedStore?: IStore | null,
  contextHeader?: RequestContext | null,
  additionalBIParam?: EventProperties | null,
];
