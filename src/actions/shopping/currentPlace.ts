/** The place that the address service holds as the customer's present one. All of the marketplace goes by it. */
import type { AppThunk } from '~/actions/thunk';
import { setCachedOrbelLocationId } from '~/state/shopping/onlineShoppingRoot';
import type { DestinationResult } from './orbelService';

/** An address, or a pickup store. Returns whether the service has taken it. Never fails. */
export const setRemoteAndCachedOrbelLocationId =
  (locationId: string): AppThunk<Promise<boolean>> =>
  async (dispatch, _, { orbelService }) => {
    const isAccepted = await orbelService.setOrbelAddress(locationId);
    // Where the service has refused, or nobody knows, the next one to need a place writes it.
    dispatch(setCachedOrbelLocationId(isAccepted ? locationId : undefined));
    return isAccepted;
  };

export const setRemotePostalCode =
  (postalCode: string): AppThunk<Promise<DestinationResult>> =>
  async (dispatch, _, { orbelService }) => {
    const result = await orbelService.setOrbelZipcode(postalCode);
    dispatch(setCachedOrbelLocationId(undefined));
    return result;
  };
