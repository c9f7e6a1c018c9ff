/*
 * Rebuilds the store selections, kept per brand, from persisted data of unknown shape. Each entry
 * of the stored record becomes one typed selection or disappears, and its in-store part is rebuilt
 * on top of the initial state.
 */
import { fieldsOf, readEach, stringOr } from '~/sdk/model/reading';
import { type Fields, isRecord } from '~/sdk/model/typeGuards';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import { readStoredBrand } from '~/sdk/state/shoppingMetadata';
import { readIngress } from '~/state/stores/ingresses';
import type { OnlineShoppingRootState } from './onlineShoppingRoot';
import { readStoredPlace } from './places';
import { type BrandShoppingPreference, type InStoreState, initialInStoreState } from './storeSelections';

/** Pending searches and choices are not restored: nothing would end them after a restart. */
export const storedStoreSelections: StoredSliceRules<OnlineShoppingRootState> = {
  keep: 'own',
  key: 'storeSelections',
  fields: ['storeSelections'],
  // Anything but a record yields no field at all. Otherwise `flatMap` joins the lists from
  // `readSelection`, so an empty list drops that brand and the others stay.
  read: ({ storeSelections }) =>
    isRecord(storeSelections)
      ? { storeSelections: Object.fromEntries(Object.entries(storeSelections).flatMap(readSelection)) }
      : {},
};

/**
 * The brand id comes from the record's key, not from the value.
 */
function readSelection([brandId, value]: [string, unknown]): [string, BrandShoppingPreference][] {
  const { shoppingMode, brandMetadata, zipCode, inStoreState, ...places } = fieldsOf(value);
  // The role is stored as `shoppingMode` but read as `role`. It follows the spread, so it wins
  // over a stored `role`.
  const { role, ...place } = readStoredPlace({ ...places, role: shoppingMode });
  if (!role) return [];
  const selection = {
    ...place,
    brandId,
    shoppingMode: role,
    brandMetadata: readStoredBrand(brandMetadata),
    zipCode: stringOr(zipCode, undefined),
    inStoreState: isRecord(inStoreState) ? readInStoreState(inStoreState) : undefined,
  };
  return [[brandId, selection]];
}

/**
 * Fields not read here keep their initial values.
 */
const readInStoreState = ({ lastKnownOrbelId, ingresses, savedPostalCode }: Fields): InStoreState => ({
  ...initialInStoreState,
  ingresses: readEach(ingresses, readIngress),
  lastKnownOrbelId: stringOr(lastKnownOrbelId, undefined),
  savedPostalCode: stringOr(savedPostalCode, undefined),
});
