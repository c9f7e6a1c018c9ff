import type { NotificationPermission } from './interfaces';

const isGranted = (permission: NotificationPermissionState) => permission === 'granted';
type NotificationPermissionState = typeof Notification.permission;

export const notificationPermission: NotificationPermission = {
  check: async () => 'Notification' in window && isGranted(Notification.permission),
  request: async () => 'Notification' in window && isGranted(await Notification.requestPermission()),
};
