import type { HostSettings } from './settings';

/** Replaces the browser's permissions for notifications and location by those in the settings, if there are any. */
export function mockPermissions(settings: () => HostSettings): void {
  // Browsers on iPhones have no notifications.
  if ('Notification' in window) mockNotificationPermission(settings);

  const query = navigator.permissions.query.bind(navigator.permissions);
  navigator.permissions.query = async (descriptor) => {
    const status = await query(descriptor);
    const { permissions } = settings();
    if (permissions && descriptor.name === 'geolocation')
      Object.defineProperty(status, 'state', { value: permissions.location ? 'granted' : 'denied' });
    return status;
  };
}

function mockNotificationPermission(settings: () => HostSettings): void {
  const { permission } = Object.getOwnPropertyDescriptors(Notification);
  const getNotificationPermission = (): NotificationPermission => {
    const { permissions } = settings();
    if (!permissions) return permission.get?.call(Notification) ?? 'default';
    return permissions.notifications ? 'granted' : 'denied';
  };
  Object.defineProperty(Notification, 'permission', { get: getNotificationPermission });
  const requestPermission = Notification.requestPermission.bind(Notification);
  Notification.requestPermission = async () =>
    settings().permissions ? getNotificationPermission() : requestPermission();
}
