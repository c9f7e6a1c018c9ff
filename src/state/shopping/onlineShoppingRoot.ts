import { combineReducers } from 'redux';
import { FORGET_CUSTOMER, type forgetCustomer } from '~/state/signIn/forgetCustomer';
import type { IAppState } from '~/state/state';
import { type BrandShoppingPreference, StoreSelectionReducer, type StoreSelections } from './storeSelections';

/**
 * The location to which the customer was moved last at the marketplace, even if the address service hasn't responded
 * yet. `undefined` if it is unknown, or has no id.
 */
export type CachedOrbelState = { readonly locationId?: string | undefined };

export type OnlineShoppingRootState = {
  readonly cachedOrbel: CachedOrbelState;
  /** The only stored part. */
  readonly storeSelections: StoreSelections;
};

const initialCachedOrbelState: CachedOrbelState = {};

export const setCachedOrbelLocationId = (locationId: string | undefined) =>
  ({ type: 'SET_CACHED_ORBEL_LOCATION_ID', payload: locationId }) as const;

type CachedOrbelAction = ReturnType<typeof setCachedOrbelLocationId | typeof forgetCustomer>;

export function CachedOrbelReducer(state = initialCachedOrbelState, action: CachedOrbelAction): CachedOrbelState {
  switch (action.type) {
    case 'SET_CACHED_ORBEL_LOCATION_ID':
      return { locationId: action.payload };
    case FORGET_CUSTOMER:
      return initialCachedOrbelState;
    default:
      return state;
  }
}

export const onlineShoppingRootReducer = combineReducers({
  cachedOrbel: CachedOrbelReducer,
  storeSelections: StoreSelectionReducer,
});

export const storeSelectionsSelector = (state: IAppState) => state.onlineShoppingRoot.storeSelections;

/** How the customer shops at the brand. `undefined` if the customer never had a choice there. */
export const storeShoppingPreferenceSelector = (
  state: IAppState,
  brandId: string,
): BrandShoppingPreference | undefined => storeSelectionsSelector(state)[brandId];

export const cachedOrbelSelector = (state: IAppState) => state.onlineShoppingRoot.cachedOrbel.locationId;
