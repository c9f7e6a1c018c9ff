import type { ShoppingMetadata } from '../model/shopping';

export const STORE_SHOPPING_METADATA = 'STORE_SHOPPING_METADATA';

export type ShoppingMetadataState = { readonly shoppingMetadataList: readonly ShoppingMetadata[] };

/** Replaces all entries held. */
export const storeShoppingMetadata = (shoppingMetadataList: readonly ShoppingMetadata[]) =>
  ({ type: STORE_SHOPPING_METADATA, payload: { shoppingMetadataList } }) as const;

export type ShoppingMetadataAction = ReturnType<typeof storeShoppingMetadata>;

const initialState: ShoppingMetadataState = { shoppingMetadataList: [] };

export function shoppingMetadataReducer(state = initialState, action: ShoppingMetadataAction): ShoppingMetadataState {
  return action.type === STORE_SHOPPING_METADATA ? action.payload : state;
}
