import { useDispatch, useStore } from 'react-redux';
import type { Store, UnknownAction } from 'redux';
import type { AppDispatch } from '~/actions/thunk';
import type { IAppState } from '~/state/state';

/** Takes asynchronous actions too. */
export const useAppDispatch = useDispatch.withTypes<AppDispatch>();

/** The store, without drawing again when it changes: for what is read when the customer presses. */
export const useAppStore = useStore.withTypes<Store<IAppState, UnknownAction> & { dispatch: AppDispatch }>();
