/**
 * Changes the customer's location at the marketplace, on which offers, prices and the order page depend. The state
 * holds the location requested last, so that a tab opened before the response still notices that it must send its own.
 */
import type { AppThunk } from '~/actions/thunk';
import { cachedOrbelSelector, setCachedOrbelLocationId } from '~/state/shopping/onlineShoppingRoot';
import type { DestinationResult } from './orbelService';

/** Moves the customer to an address or pickup store. Resolves to whether the service has accepted it. Never rejects. */
export const setRemoteAndCachedOrbelLocationId =
  (locationId: string): AppThunk<Promise<boolean>> =>
  async (dispatch, getState, { orbelService }) => {
    dispatch(setCachedOrbelLocationId(locationId));
    const isAccepted = await orbelService.setOrbelAddress(locationId);
    // The location is unknown now, so the next tab sends its own in any case. Keep one that was requested since.
    const isLatest = cachedOrbelSelector(getState()) === locationId;
    if (!isAccepted && isLatest) dispatch(setCachedOrbelLocationId(undefined));
    return isAccepted;
  };

/** Moves the customer to a postal code, which has no location id. Never rejects. */
export const setRemotePostalCode =
  (postalCode: string): AppThunk<Promise<DestinationResult>> =>
  (dispatch, _, { orbelService }) => {
    dispatch(setCachedOrbelLocationId(undefined));
    return orbelService.setOrbelZipcode(postalCode);
  };
