/** The brand and location of online orders. `undefined` in the in-store mode or without a choice. */
import { createSelector } from '~/state/createSelector';
import { storeShoppingPreferenceSelector } from '~/state/shopping/onlineShoppingRoot';
import { onlineShoppingSelectionSelector } from '~/state/shopping/onlineShoppingSelection';
import { type ChosenPlace, type Shop, withoutStalePlace } from '~/state/shopping/places';
import { placeOf } from '~/state/shopping/storeSelections';
import type { IAppState } from '~/state/state';
import { lastUsedShoppingTabSelector } from '~/state/uiState';

/** From the app's choice. */
export const appShopSelector = createSelector([onlineShoppingSelectionSelector], ({ brandId, ...place }) =>
  shopAt(brandId, place),
);

/** From the choice in the shopping tab used last. */
export const tabShopSelector = createSelector(
  [(state: IAppState) => storeShoppingPreferenceSelector(state, lastUsedShoppingTabSelector(state) ?? '')],
  (preference) => preference && shopAt(preference.brandId, placeOf(preference)),
);

function shopAt(brandId: string | undefined, place: ChosenPlace): Shop | undefined {
  const { role } = place;
  return brandId && role && role !== 'InStore' ? { ...withoutStalePlace(place), role, brandId } : undefined;
}
