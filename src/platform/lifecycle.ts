import { AppState } from 'react-native';
import type { AppLifecycle, AppStatus } from './interfaces';

export const appLifecycle: AppLifecycle = {
  current: () => statusOf(AppState.currentState),
  subscribe(listener) {
    const subscription = AppState.addEventListener('change', (state) => listener(statusOf(state)));
    return () => subscription.remove();
  },
};

/** The systems also report "unknown" (at start-up) and "extension". The screen runs in both: treat them as active. */
function statusOf(state: string): AppStatus {
  return state === 'inactive' || state === 'background' ? state : 'active';
}
