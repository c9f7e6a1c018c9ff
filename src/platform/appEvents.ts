import { DeviceEventEmitter } from 'react-native';

/** The channel on which the app around us and the screen tell each other what happened. */
export const appEvents = {
  subscribe(name: string, callback: (payload: unknown) => void): { remove(): void } {
    return DeviceEventEmitter.addListener(name, callback);
  },
  emit(name: string, payload?: unknown): void {
    DeviceEventEmitter.emit(name, payload);
  },
};
