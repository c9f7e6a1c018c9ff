import { createContext, useContext } from 'react';
import { useDispatch, useStore } from 'react-redux';
import type { Store, UnknownAction } from 'redux';
import type { AppDispatch, AppServices } from '~/actions/thunk';
import type { IAppState } from '~/state/state';

/** Takes asynchronous actions too. */
export const useAppDispatch = useDispatch.withTypes<AppDispatch>();

/** The store, without drawing again when it changes: for what is read when the customer presses. */
export const useAppStore = useStore.withTypes<Store<IAppState, UnknownAction> & { dispatch: AppDispatch }>();

export const ServicesContext = createContext<AppServices | undefined>(undefined);

/** What the application works with, for views that ask it something while they draw. Changes go through actions. */
export function useServices(): AppServices {
  const services = useContext(ServicesContext);
  if (!services) throw new Error('The page provides no services');
  return services;
}
