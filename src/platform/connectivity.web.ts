import type { Connectivity } from './interfaces';

export const deviceConnectivity: Connectivity = {
  isConnected: async () => navigator.onLine,
  subscribe(listener) {
    const report = () => listener(navigator.onLine);
    window.addEventListener('online', report);
    window.addEventListener('offline', report);
    report();
    return () => {
      window.removeEventListener('online', report);
      window.removeEventListener('offline', report);
    };
  },
};
