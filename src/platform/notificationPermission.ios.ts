import { PushNotificationIOS } from 'react-native';
import type { NotificationPermission } from './interfaces';

/** An app that was built without React Native's part for notifications has none to allow. */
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
    // Its types do not say that it answers when the customer has.
    await PushNotificationIOS.requestPermissions();
    return check();
  }),
};
