/*
 * Asks through the system's alert and resolves to the customer's choice.
 */
import { Alert } from 'react-native';
import type { ShowConfirmDialog } from './interfaces';

export const showConfirmDialog: ShowConfirmDialog = ({ title, message, confirm, cancel }) =>
  new Promise((resolve) => {
    const buttons = [
      { text: confirm, onPress: () => resolve(true) },
      { text: cancel, style: 'cancel', onPress: () => resolve(false) },
    ] as const;
    // Without `onDismiss`, closing an Android alert without a button would leave the promise
    // pending.
    Alert.alert(title, message, [...buttons], { cancelable: true, onDismiss: () => resolve(false) });
  });
