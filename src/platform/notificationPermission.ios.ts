import { PushNotificationIOS } from 'react-native';
import type { NotificationPermission } from './ports';

/** An app that was built without React Native's part for notifications has none to allow. */
const noWithoutThem = (ask: () => Promise<boolean>) => async () => {
  try {
    return await ask();
  } catch {
    return false;
  }
};

const check = noWithoutThem(
  () => new Promise((resolve) => PushNotificationIOS.checkPermissions(({ alert }) => resolve(Boolean(alert)))),
);

export const notificationPermission: NotificationPermission = {
  check,
  request: noWithoutThem(async () => {
    // Its types do not say that it answers when the customer has.
    await PushNotificationIOS.requestPermissions();
    return check();
  }),
};
