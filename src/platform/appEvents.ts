import { DeviceEventEmitter } from 'react-native';

/** Events between the host app and the screen, in both directions. */
export const appEvents = {
  subscribe(name: string, callback: (payload: unknown) => void): { remove(): void } {
    return DeviceEventEmitter.addListener(name, callback);
  },
  emit(name: string, payload?: unknown): void {
    DeviceEventEmitter.emit(name, payload);
  },
};
