import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import type { AppServices } from '~/actions/thunk';
import { ServicesContext } from './appStore';

/** Wraps all views: provides the state store and the app's services. */
export const AppProvider = ({ services, children }: { services: AppServices; children: ReactNode }) => (
  <Provider store={services.listApi.getStateStore()}>
    <ServicesContext value={services}>{children}</ServicesContext>
  </Provider>
);
