import type { NativeModuleRegistryType } from '~/sdk/model/hostModules';
import type { HostSettings } from './settings';

/** Module types that only other apps offer, not the chain's. */
export function createExtraModules(settings: () => HostSettings) {
  const topics = new Set<string>();
  const canLocate = () => settings().permissions?.location ?? settings().position !== undefined;
  return {
    LOCATION: {
      checkLocationPermission: async () => canLocate(),
      async getCurrentLocation() {
        const { position } = settings();
        if (!position || !canLocate()) throw new Error('The position is unavailable');
        return { status: 'OK', coords: { ...position, accuracy: 10 } };
      },
      requestLocationPermission: ({ onGranted, onDenied }) => (canLocate() ? onGranted() : onDenied()),
    },
    NOTIFICATION: {
      getListOfSubscriptionIds: async () => [...topics],
      getSubscriptionAsync: async (topic) => topics.has(topic),
      async setSubscriptionAsync(topic, isSubscribed) {
        const isSet = isSubscribed && (settings().permissions?.notifications ?? false);
        if (isSet) topics.add(topic);
        else topics.delete(topic);
        return isSet;
      },
    },
    EVENT_DISPATCHER: { postEvent() {} },
    CLM_SUBNAV: { getClmSubNavRenderer: () => null },
    J4_STORE_SELECTOR: { getJ4StoreSelectorIngress: () => null, getStoreData: async () => ({}) },
  } satisfies NativeModuleRegistryType;
}
