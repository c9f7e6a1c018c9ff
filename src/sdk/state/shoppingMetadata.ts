/*
 * Keeps the shopping metadata of one marketplace site in the state and restores it from storage.
 * Storing replaces the list and its `siteUrl` in a single action, so the two can't come from
 * different calls. On restoring, values arrive as `unknown` and are rebuilt field by field, from
 * the list through its entries down to the brands.
 */
import { isRecord, isString } from '~/sdk/model/typeGuards';
import { numberOr, readEach, stringOr } from '../model/reading';
import type { ShoppingBrand, ShoppingMetadata } from '../model/shopping';
import type { StoredSliceRules } from './persistence/sliceRecords';

export const STORE_SHOPPING_METADATA = 'STORE_SHOPPING_METADATA';

export type ShoppingMetadataState = {
  readonly shoppingMetadataList: readonly ShoppingMetadata[];
  /** URL of the marketplace's site to which the list belongs. */
  readonly siteUrl?: string | undefined;
};

/** Reads a stored brand. Its fields have other names than in the service's response. */
export function readStoredBrand(value: unknown): ShoppingBrand | undefined {
  // Only `id` is indispensable: without a text id the result is `undefined`, whereas the other
  // fields have fallbacks.
  if (!isRecord(value) || !isString(value.id)) return undefined;
  const { id, image, contextName, brandRoles } = value;
  return {
    id,
    image: stringOr(image, ''),
    contextName: stringOr(contextName, ''),
    brandRoles: readEach(brandRoles, (role) => stringOr(role, undefined)),
  };
}

/**
 * A missing `expireTime` becomes 0 and doesn't invalidate the entry, but a missing `brandType`
 * does.
 */
const readStoredMetadata = (value: unknown): ShoppingMetadata | undefined =>
  isRecord(value) && isString(value.brandType)
    ? {
        brandType: value.brandType,
        brandList: readEach(value.brandList, readStoredBrand),
        expireTime: numberOr(value.expireTime, 0),
      }
    : undefined;

/** Needs no check of its age: each entry has its `expireTime`. */
export const storedShoppingMetadata: StoredSliceRules<ShoppingMetadataState> = {
  keep: 'copy',
  read: ({ shoppingMetadataList, siteUrl }) => ({
    shoppingMetadataList: readEach(shoppingMetadataList, readStoredMetadata),
    siteUrl: stringOr(siteUrl, undefined),
  }),
};

/** Replaces all stored entries. */
export const storeShoppingMetadata = (shoppingMetadataList: readonly ShoppingMetadata[], siteUrl: string) =>
  ({ type: STORE_SHOPPING_METADATA, payload: { shoppingMetadataList, siteUrl } }) as const;

export type ShoppingMetadataAction = ReturnType<typeof storeShoppingMetadata>;

const initialState: ShoppingMetadataState = { shoppingMetadataList: [] };

export function shoppingMetadataReducer(state = initialState, action: ShoppingMetadataAction): ShoppingMetadataState {
  // The type must be checked although the signature names one action, since Redux sends a reducer
  // other actions too. Returning the same `state` object for those tells `===` comparisons that
  // nothing changed.
  return action.type === STORE_SHOPPING_METADATA ? action.payload : state;
}
