import { numberOr, readEach, textOr } from '../model/reading';
import { isRecord, isText } from '../model/shapes';
import type { ShoppingBrand, ShoppingMetadata } from '../model/shopping';
import type { StoredSliceRules } from './persistence/sliceRecords';

export const STORE_SHOPPING_METADATA = 'STORE_SHOPPING_METADATA';

export type ShoppingMetadataState = { readonly shoppingMetadataList: readonly ShoppingMetadata[] };

/** The service has other names for the same. */
export function readHeldBrand(value: unknown): ShoppingBrand | undefined {
  if (!isRecord(value) || !isText(value.id)) return undefined;
  const { id, image, contextName, brandRoles } = value;
  return {
    id,
    image: textOr(image, ''),
    contextName: textOr(contextName, ''),
    brandRoles: readEach(brandRoles, (role) => textOr(role, undefined)),
  };
}

const readHeldMetadata = (value: unknown): ShoppingMetadata | undefined =>
  isRecord(value) && isText(value.brandType)
    ? {
        brandType: value.brandType,
        brandList: readEach(value.brandList, readHeldBrand),
        expireTime: numberOr(value.expireTime, 0),
      }
    : undefined;

/** Good until it runs out. */
export const storedShoppingMetadata: StoredSliceRules<ShoppingMetadataState> = {
  keep: 'copy',
  read: ({ shoppingMetadataList }) => ({ shoppingMetadataList: readEach(shoppingMetadataList, readHeldMetadata) }),
};

/** Replaces all entries held. */
export const storeShoppingMetadata = (shoppingMetadataList: readonly ShoppingMetadata[]) =>
  ({ type: STORE_SHOPPING_METADATA, payload: { shoppingMetadataList } }) as const;

export type ShoppingMetadataAction = ReturnType<typeof storeShoppingMetadata>;

const initialState: ShoppingMetadataState = { shoppingMetadataList: [] };

export function shoppingMetadataReducer(state = initialState, action: ShoppingMetadataAction): ShoppingMetadataState {
  return action.type === STORE_SHOPPING_METADATA ? action.payload : state;
}
