import { PushNotificationIOS } from 'react-native';
import type { NotificationPermission } from './interfaces';

/** React Native throws if the app was built without its library for notifications. */
const falseIfUnsupported = (ask: () => Promise<boolean>) => async () => {
  try {
    return await ask();
  } catch {
    return false;
  }
};

const check = falseIfUnsupported(
  () => new Promise((resolve) => PushNotificationIOS.checkPermissions(({ alert }) => resolve(Boolean(alert)))),
);

export const notificationPermission: NotificationPermission = {
  check,
  request: falseIfUnsupported(async () => {
    // Despite its type, it returns a promise, which resolves after the customer has responded.
    await PushNotificationIOS.requestPermissions();
    return check();
  }),
};
