import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import type { AppServices } from '~/actions/thunk';
import { ServicesContext } from './appStore';

/** Around all views: the state they read, and what they ask while they draw. */
export const AppProvider = ({ services, children }: { services: AppServices; children: ReactNode }) => (
  <Provider store={services.listApi.getStateStore()}>
    <ServicesContext value={services}>{children}</ServicesContext>
  </Provider>
);
