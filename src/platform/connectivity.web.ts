import type { Connectivity } from './interfaces';

export const deviceConnectivity: Connectivity = {
  isConnected: async () => navigator.onLine,
  subscribe(listener) {
    const tell = () => listener(navigator.onLine);
    window.addEventListener('online', tell);
    window.addEventListener('offline', tell);
    tell();
    return () => {
      window.removeEventListener('online', tell);
      window.removeEventListener('offline', tell);
    };
  },
};
