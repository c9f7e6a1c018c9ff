import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';
import type { Connectivity } from './interfaces';

// Without this the library asks a server of its own choice whether the internet is there. We only want to know
// whether the phone has a network: our own requests show the rest.
NetInfo.configure({ reachabilityShouldRun: () => false });

export const deviceConnectivity: Connectivity = {
  isConnected: async () => isConnected(await NetInfo.fetch()),
  subscribe(listener) {
    let last: boolean | undefined;
    // The library also reports changes within one network, such as another signal strength.
    return NetInfo.addEventListener((state) => {
      const now = isConnected(state);
      if (now === last) return;
      last = now;
      listener(now);
    });
  },
};

/** While the phone does not know yet, a request may be tried. */
function isConnected(state: NetInfoState): boolean {
  return state.isConnected !== false;
}
