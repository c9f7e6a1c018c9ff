import type { NotificationPermission } from '~/platform/interfaces';
import type { HostModules } from './hostModules';

export const PermissionHelperTypes = { LOCATION: 'location', NOTIFICATION: 'notification' } as const;

type PermissionCallback = (answer: unknown) => void;
export type PermissionCallbacks = {
  onGranted: PermissionCallback;
  onDenied: PermissionCallback;
  onLocationGranted?: PermissionCallback;
  onLocationDenied?: PermissionCallback;
  onNotificationGranted?: PermissionCallback;
  onNotificationDenied?: PermissionCallback;
};

export type PermissionHelper = ReturnType<typeof createPermissionHelper>;

/** What stores near by need: where the customer is, and leave to tell them when a store is near. */
export function createPermissionHelper(modules: HostModules, notifications: NotificationPermission) {
  const requestLocation = () =>
    new Promise<boolean>((resolve, reject) =>
      modules.getModule('LOCATION').requestLocationPermission({
        onGranted: () => resolve(true),
        onDenied: () => resolve(false),
        onError: reject,
      }),
    );

  return {
    checkNotificationPermission: async () => ({ status: await notifications.check() }),
    requestNotificationPermission: async () => ({ status: await notifications.request() }),
    checkLocationPermission: async () => modules.getModule('LOCATION').checkLocationPermission(),

    /** `onGranted` and `onDenied` tell of the location. Fails when the customer cannot be asked for it. */
    async requestPermissions(callbacks: PermissionCallbacks): Promise<void> {
      const isLocationGranted = await requestLocation();
      // Whoever hears of the location may ask at once whether stores can notify, or tell something that a question would hide.
      const isNotificationGranted = await notifications.request().catch(() => false);
      if (isLocationGranted) {
        callbacks.onLocationGranted?.(isLocationGranted);
        callbacks.onGranted(isLocationGranted);
      } else {
        callbacks.onLocationDenied?.(isLocationGranted);
        callbacks.onDenied(isLocationGranted);
      }
      if (isNotificationGranted) callbacks.onNotificationGranted?.(isNotificationGranted);
      else callbacks.onNotificationDenied?.(isNotificationGranted);
    },

    async subscribeListOfIds({ listOfIds }: { listOfIds: readonly string[] }): Promise<void> {
      const notification = modules.getModule('NOTIFICATION');
      await Promise.all(listOfIds.map((topic) => notification.setSubscriptionAsync(topic, true)));
    },
  };
}
