/** Stores near the customer, and notifications when one is near. */

import type { Further } from '../activities/engine/commonFields';
import type { TaskDispatcher } from '../activities/engine/taskDispatcher';
import { GetListOfStoresActivity, ResetPostalCodeActivity } from '../activities/places/fetchStores';
import { SubscribeStoreLocationActivity, UnsubscribeStoreLocationActivity } from '../activities/places/subscribeStore';
import type { SdkTools } from '../config/tools';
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
    contextHeader?: Further,
    additionalBIParam?: Further,
  ) => {
    const { CHANGE_POSTAL_CODE } = EVENT;
    const values = [storeList, postalCode, selectedStore, contextHeader, message, additionalBIParam] as const;
    return execute(new ResetPostalCodeActivity(tools, isSubscribed, CHANGE_POSTAL_CODE, ...values));
  },
  resetPostalCodeAsync: (
    isSubscribed: boolean,
    storeList: Stores,
    contextHeader?: Further,
    selectedStore?: IStore | null,
    additionalBIParam?: Further,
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
  contextHeader?: Further,
  additionalBIParam?: Further,
];
type StoreSearch = [
  geolocation?: Geolocation | null,
  storeList?: Stores,
  postalCode?: string | null,
  selectedStore?: IStore | null,
  contextHeader?: Further,
  additionalBIParam?: Further,
];
