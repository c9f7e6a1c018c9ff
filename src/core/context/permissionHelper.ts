/*
 * Checks and requests the two permissions, and subscribes to notification topics. Location goes
 * through the host's module and notifications through the platform, and `requestPermissions` asks
 * for them one after the other before it reports either result.
 */
import type { NotificationPermission } from '~/platform/interfaces';
import type { HostModules } from './hostModules';

export const PermissionHelperTypes = { LOCATION: 'location', NOTIFICATION: 'notification' } as const;

type PermissionCallback = (result: unknown) => void;
export type PermissionCallbacks = {
  onGranted: PermissionCallback;
  onDenied: PermissionCallback;
  onLocationGranted?: PermissionCallback;
  onLocationDenied?: PermissionCallback;
  onNotificationGranted?: PermissionCallback;
  onNotificationDenied?: PermissionCallback;
};

/** The permissions for notifications near stores: location and notifications. */
export function createPermissionHelper(modules: HostModules, notifications: NotificationPermission) {
  // Turns the module's callbacks into a promise: a refusal resolves to `false`, and only an error
  // rejects. A missing module also rejects, because it throws inside the promise.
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
    // Being async, it rejects instead of throwing when the module is missing.
    checkLocationPermission: async () => modules.getModule('LOCATION').checkLocationPermission(),

    /** `onGranted` and `onDenied` report the location permission. Rejects if it can't be requested. */
    async requestPermissions(callbacks: PermissionCallbacks): Promise<void> {
      // If this rejects, notifications are not requested and no callback runs.
      const isLocationGranted = await requestLocation();
      // Request it before calling back: callbacks may check it, or show a message that the prompt would cover.
      const isNotificationGranted = await notifications.request().catch(() => false);
      // The specific callback runs before the general one, and location before notifications.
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
      // Subscribes to the topics in parallel and rejects at the first failure, without undoing the
      // others.
      await Promise.all(listOfIds.map((topic) => notification.setSubscriptionAsync(topic, true)));
    },
  };
}
