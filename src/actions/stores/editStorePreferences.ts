import type { AppThunk } from '~/actions/thunk';
import type { EventName } from '~/state/metrics/events';
import { fetchStoresList } from './findStores';

export const onPressEditStorePreferences =
  (eventName: EventName, onSettled?: () => void): AppThunk =>
  (dispatch, _, { metrics }) => {
    metrics.startLogQuarn(eventName).recordEvent();
    dispatch(editStorePreferences(onSettled));
  };

/**
 * Opens the page where the customer saves stores, after asking for the permissions that notifications need. Calls
 * `onSettled` once the customer has responded.
 */
export const editStorePreferences =
  (onSettled = () => {}): AppThunk =>
  (dispatch, _, { storeService }) => {
    const done = () => {
      onSettled();
      void dispatch(fetchStoresList(true));
    };
    // Rejects if the host has no notifications. Then there is nothing to edit.
    storeService.checkPermissions(done).catch(() => undefined);
  };
