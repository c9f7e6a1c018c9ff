import { createContext, useContext } from 'react';
import { useDispatch, useStore } from 'react-redux';
import type { Store, UnknownAction } from 'redux';
import type { AppDispatch, AppServices } from '~/actions/thunk';
import type { IAppState } from '~/state/state';

/** Like `useDispatch`, but also accepts thunks. */
export const useAppDispatch = useDispatch.withTypes<AppDispatch>();

/** The state store, without re-rendering when it changes. Use it to read state in event handlers. */
export const useAppStore = useStore.withTypes<Store<IAppState, UnknownAction> & { dispatch: AppDispatch }>();

export const ServicesContext = createContext<AppServices | undefined>(undefined);

/** The app's services, for views that read from them while rendering. To change anything, dispatch an action. */
export function useServices(): AppServices {
  const services = useContext(ServicesContext);
  if (!services) throw new Error('useServices: no AppProvider above this view');
  return services;
}
