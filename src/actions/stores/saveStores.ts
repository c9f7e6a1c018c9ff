/** Saves stores and removes them again. The customer gets notifications near saved stores. */
import { endEvent } from '~/actions/metrics/recordOutcome';
import type { AppThunk } from '~/actions/thunk';
import { subscribing, unsubscribing } from '~/sdk/activities/places/storeActions';
import { updateStoreSubscription } from '~/sdk/activities/places/storeList';
import type { IStore } from '~/sdk/model/stores';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import {
  availableStoresSelector,
  isGeofenceFeatureEnabledSelector,
  subscribeToGeofenceNotificationFailure,
  subscribeToGeofenceNotificationSuccess,
} from '~/state/stores/store';

export const subscribeToStore = (store: IStore) => changeSubscription(store, true);
export const unsubscribeFromStore = (store: IStore) => changeSubscription(store, false);
export const toggleSubscriptionFromStore = (store: IStore) => changeSubscription(store, !store.subscribedForGeofencing);

const changeSubscription =
  (store: IStore, shouldSubscribe: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState, { storeService, lorunService, metrics }) => {
    const steps = shouldSubscribe ? subscribing : unsubscribing;
    const event = metrics.startLogQuarn(shouldSubscribe ? EVENT.SUBSCRIBE_TO_STORE : EVENT.UNSUBSCRIBE_FROM_STORE);
    const describe = (...counts: number[]) => {
      const isOptedIn = isGeofenceFeatureEnabledSelector(getState()) ?? false;
      event.addGeofenceFeature(store.id, isOptedIn, store.sourceData.id, store.sourceData.idType, ...counts);
    };
    dispatch(steps.start(store));
    try {
      await (shouldSubscribe ? storeService.subscribeToStore(store) : storeService.unsubscribeFromStore(store));
    } catch (error) {
      const message = getFailureMessage(error) ?? '';
      dispatch(steps.failure(new Error(message), store));
      describe();
      endEvent(event, message);
      return;
    }
    const shown = availableStoresSelector(getState());
    const { storeList, storeCount, subscribedStoreCount } = updateStoreSubscription(store, shouldSubscribe, shown);
    dispatch(steps.success(store, storeList, storeCount, subscribedStoreCount));
    describe(storeCount, subscribedStoreCount);
    endEvent(event);
    await lorunService.refreshRegionMonitors();
  };

/** Turns notifications on for the account. Without this, saved stores send none. */
export const optInGeofenceNotification =
  (): AppThunk<Promise<void>> =>
  async (dispatch, _, { storeService, metrics }) => {
    const event = metrics.startLogQuarn(EVENT.SUBSCRIBE_TO_GEOFENCENOTIFICATION);
    const failure = await storeService.subscribeToGeofenceNotification().then(
      () => undefined,
      (error: unknown) => getFailureMessage(error) ?? '',
    );
    const isOptedIn = failure === undefined;
    dispatch(isOptedIn ? subscribeToGeofenceNotificationSuccess() : subscribeToGeofenceNotificationFailure());
    endEvent(event.addGeofenceFeature('', isOptedIn, '', ''), failure);
  };
