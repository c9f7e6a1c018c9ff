/** Stores near the customer, and notifications when one is near. */

import type { TaskDispatcher } from '../activities/engine/taskDispatcher';
import { GetListOfStoresActivity, ResetPostalCodeActivity } from '../activities/places/fetchStores';
import { SubscribeStoreLocationActivity, UnsubscribeStoreLocationActivity } from '../activities/places/subscribeStore';
import type { SdkTools } from '../config/tools';
import type { EventFacts, RequestContext } from '../model/callerFacts';
import { EVENT } from '../model/events';
import type { Geolocation, IStore } from '../model/stores';

export const createStoreOperations = (tools: SdkTools, execute: TaskDispatcher['execute']) => ({
  subscribeToStoreAsync: (...[store, storeList, isEnabled, ...further]: Subscription) =>
    execute(
      new SubscribeStoreLocationActivity(tools, store, storeList, isEnabled, EVENT.SUBSCRIBE_TO_STORE, ...further),
    ),
  unsubscribeFromStoreAsync: (...[store, storeList, isEnabled, ...further]: Subscription) =>
    execute(
      new UnsubscribeStoreLocationActivity(
        tools,
        store,
        storeList,
        isEnabled,
        EVENT.UNSUBSCRIBE_FROM_STORE,
        ...further,
      ),
    ),

  getListOfStoresAsync: (isSubscribed: boolean, ...search: StoreSearch) =>
    execute(new GetListOfStoresActivity(tools, isSubscribed, EVENT.FETCH_STORES, ...search)),

  /** `message` is what the customer is told where no store is found. */
  changePostalCodeAsync: (
    isSubscribed: boolean,
    postalCode: string,
    storeList: Stores,
    message: string,
    selectedStore?: IStore | null,
    contextHeader?: RequestContext | null,
    additionalBIParam?: EventFacts | null,
  ) => {
    const { CHANGE_POSTAL_CODE } = EVENT;
    const values = [storeList, postalCode, selectedStore, contextHeader, message, additionalBIParam] as const;
    return execute(new ResetPostalCodeActivity(tools, isSubscribed, CHANGE_POSTAL_CODE, ...values));
  },
  resetPostalCodeAsync: (
    isSubscribed: boolean,
    storeList: Stores,
    contextHeader?: RequestContext | null,
    selectedStore?: IStore | null,
    additionalBIParam?: EventFacts | null,
  ) => {
    const { RESET_POSTAL_CODE } = EVENT;
    const values = [storeList, null, selectedStore, contextHeader, null, additionalBIParam] as const;
    return execute(new ResetPostalCodeActivity(tools, isSubscribed, RESET_POSTAL_CODE, ...values));
  },
});

type Stores = readonly IStore[] | null | undefined;
type Subscription = [
  storeInfo: IStore,
  storeList: Stores,
  isGeofenceFeatureEnabled: boolean,
  contextHeader?: RequestContext | null,
  additionalBIParam?: EventFacts | null,
];
type StoreSearch = [
  geolocation?: Geolocation | null,
  storeList?: Stores,
  postalCode?: string | null,
  selectedStore?: IStore | null,
  contextHeader?: RequestContext | null,
  additionalBIParam?: EventFacts | null,
];
