import type { HostSettings } from './settings';

/** The system's answers to what the screen may do. Where the settings say nothing, the browser's own hold. */
export function mockPermissions(settings: () => HostSettings): void {
  const { permission } = Object.getOwnPropertyDescriptors(Notification);
  const getNotificationPermission = (): NotificationPermission => {
    const { permissions } = settings();
    if (!permissions) return permission.get?.call(Notification) ?? 'default';
    return permissions.notifications ? 'granted' : 'denied';
  };
  Object.defineProperty(Notification, 'permission', { get: getNotificationPermission });
  const ask = Notification.requestPermission.bind(Notification);
  Notification.requestPermission = async () => (settings().permissions ? getNotificationPermission() : ask());

  const query = navigator.permissions.query.bind(navigator.permissions);
  navigator.permissions.query = async (about) => {
    const status = await query(about);
    const { permissions } = settings();
    if (permissions && about.name === 'geolocation')
      Object.defineProperty(status, 'state', { value: permissions.location ? 'granted' : 'denied' });
    return status;
  };
}
