import { PushNotificationIOS } from 'react-native';
import type { NotificationPermission } from './ports';

export const notificationPermission: NotificationPermission = {
  check: () => new Promise((resolve) => PushNotificationIOS.checkPermissions(({ alert }) => resolve(Boolean(alert)))),
  async request() {
    // Its types do not say that it answers when the customer has.
    await PushNotificationIOS.requestPermissions();
    return this.check();
  },
};
