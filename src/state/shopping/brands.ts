import type { ShoppingBrand } from '~/sdk/model/shopping';
import type { ShoppingMetadataState } from '~/sdk/state/shoppingMetadata';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';

/** A partner of the chain. */
export const KETTERBY_BRAND_ID = 'BRANDKETT003';
/** Brizo's id in one of its marketplaces. */
const BRIZO_IN_BRAND_ID = 'brzin';

/** The names of brands on tabs and cards. */
export const BrandDisplayName: Readonly<Record<string, string | undefined>> = {
  [GVM_BRAND_ID]: 'Greyvale',
  [BRIZO_BRAND_ID]: 'Brizo',
  [BRIZO_IN_BRAND_ID]: 'Brizo',
  [KETTERBY_BRAND_ID]: 'Ketterby',
};

/** The grocery brands of the marketplace. `undefined` until fetched. */
export const brandsSelector = (state: {
  readonly shoppingMetadata: ShoppingMetadataState;
}): readonly ShoppingBrand[] | undefined => state.shoppingMetadata.shoppingMetadataList[0]?.brandList;
