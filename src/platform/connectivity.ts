import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';
import type { Connectivity } from './interfaces';

// By default the library also pings a server of its own choice to test the internet connection. Turn that off: only the
// phone's network matters here, and the screen's own requests show the rest.
NetInfo.configure({ reachabilityShouldRun: () => false });

export const deviceConnectivity: Connectivity = {
  isConnected: async () => isConnected(await NetInfo.fetch()),
  subscribe(listener) {
    let last: boolean | undefined;
    // The library also reports changes within one network, such as the signal strength. Skip these.
    return NetInfo.addEventListener((state) => {
      const now = isConnected(state);
      if (now === last) return;
      last = now;
      listener(now);
    });
  },
};

/** Treats an unknown state as connected. At start-up, Android reports "not connected" with the type "unknown". */
function isConnected(state: NetInfoState): boolean {
  return state.type === 'unknown' || state.isConnected !== false;
}
