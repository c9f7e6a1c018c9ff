/** Where the device is, for those who search for stores: known soon, or not at all. */
import type { AppThunk } from '~/actions/thunk';
import { withTimeout } from '~/sdk/http/timing';
import type { Position } from '~/state/stores/position';
import { coordinatesOf } from './locationService';

/** Time in milliseconds. */
export const locate =
  (timeout: number): AppThunk<Promise<Position>> =>
  async (_, __, { applicationContext, timers }) => {
    const hostPosition = applicationContext
      .getLocationModule()
      .getCurrentLocation({ enableHighAccuracy: true, timeout });
    // Not every host keeps to the time that it is given.
    return coordinatesOf(await withTimeout(timers, hostPosition, timeout));
  };

/** Whoever stands on the equator or in Greenwich is not found. */
export const tryLocate = (): AppThunk<Promise<Position | undefined>> => async (dispatch) => {
  const position = await dispatch(locate(3_000)).catch(() => undefined);
  return position?.latitude && position.longitude ? position : undefined;
};
