import { useDispatch, useStore } from 'react-redux';
import type { Store, UnknownAction } from 'redux';
import type { IAppState } from '~/state/state';
import type { AppDispatch } from '~/state/thunk';

/** Takes asynchronous actions too. */
export const useAppDispatch = useDispatch.withTypes<AppDispatch>();

/** The store, without drawing again when it changes: for what is read when the customer presses. */
export const useAppStore = useStore.withTypes<Store<IAppState, UnknownAction> & { dispatch: AppDispatch }>();
