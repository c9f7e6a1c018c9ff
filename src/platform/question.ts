import { Alert } from 'react-native';
import type { Ask } from './ports';

export const ask: Ask = ({ title, message, confirm, cancel }) =>
  new Promise((answer) => {
    const buttons = [
      { text: confirm, onPress: () => answer(true) },
      { text: cancel, style: 'cancel', onPress: () => answer(false) },
    ] as const;
    Alert.alert(title, message, [...buttons], { cancelable: true, onDismiss: () => answer(false) });
  });
