/** Finds the device's position for store searches, within a short time or not at all. */
import type { AppThunk } from '~/actions/thunk';
import { withTimeout } from '~/sdk/http/timing';
import type { Position } from '~/state/stores/position';
import { coordinatesOf } from './locationService';

export const locate =
  (timeoutMs: number): AppThunk<Promise<Position>> =>
  async (_, __, { applicationContext, timers }) => {
    const hostPosition = applicationContext
      .getLocationModule()
      .getCurrentLocation({ enableHighAccuracy: true, timeout: timeoutMs });
    // Some hosts ignore the timeout.
    return coordinatesOf(await withTimeout(timers, hostPosition, timeoutMs));
  };

/** `undefined` if unknown. A coordinate of 0 counts as unknown. */
export const tryLocate = (): AppThunk<Promise<Position | undefined>> => async (dispatch) => {
  const position = await dispatch(locate(3_000)).catch(() => undefined);
  return position?.latitude && position.longitude ? position : undefined;
};
