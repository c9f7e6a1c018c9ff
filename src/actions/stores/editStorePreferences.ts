import type { AppThunk } from '~/actions/thunk';
import type { EventName } from '~/state/metrics/events';
import { fetchStoresList } from './findStores';

export const onPressEditStorePreferences =
  (eventName: EventName, onAsked?: () => void): AppThunk =>
  (dispatch, _, { metrics }) => {
    metrics.startLogQuarn(eventName).recordEvent();
    dispatch(editStorePreferences(onAsked));
  };

/**
 * From several places the customer gets to the page where they say near which stores they want to be notified. First they
 * are asked for what that needs; `onAsked` hears when they have answered.
 */
export const editStorePreferences =
  (onAsked = () => {}): AppThunk =>
  (dispatch, _, { storeService }) => {
    const done = () => {
      onAsked();
      void dispatch(fetchStoresList(true));
    };
    // Without notifications in the app around us there is nothing to edit.
    storeService.checkPermissions(done).catch(() => undefined);
  };
