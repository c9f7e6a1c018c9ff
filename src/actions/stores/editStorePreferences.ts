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
 * From several places the customer gets to the page where they say near which stores they want to be notified. First they
 * are asked for what that needs; `onSettled` hears when they have answered.
 */
export const editStorePreferences =
  (onSettled = () => {}): AppThunk =>
  (dispatch, _, { storeService }) => {
    const done = () => {
      onSettled();
      void dispatch(fetchStoresList(true));
    };
    // Without notifications in the app around us there is nothing to edit.
    storeService.checkPermissions(done).catch(() => undefined);
  };
