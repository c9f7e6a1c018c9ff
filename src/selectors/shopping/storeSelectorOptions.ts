/** The brands and shopping modes that the store selectors offer, in the app and in shopping tabs. */
import { featureStore } from '~/core/features/current';
import type { ShoppingBrand } from '~/sdk/model/shopping';
import { getCLMBrandId, isCLMIngress } from '~/state/shopping/clmStoreConfig';
import { type RoleId, RoleIds } from '~/state/shopping/places';
import type { StoreSelectorOptions } from '~/state/shopping/storeSelector/selector';
import type { IAppState } from '~/state/state';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';

export function appStoreSelectorOptions(state: IAppState): StoreSelectorOptions {
  const features = featureStore();
  const isMember = features.isSolvoUserSelector(state);
  const inStoreFlags: Readonly<Record<string, boolean | undefined>> = {
    [GVM_BRAND_ID]: features.isInStoreBrandGVMEnabledSelector(state),
    [BRIZO_BRAND_ID]: features.isInStoreBrandBrizoEnabledSelector(state),
  };
  const isInStoreDisabled = ({ id }: ShoppingBrand) => inStoreFlags[id] === false;
  const isInStoreOffered = features.isIntegratedListStoreSelectorInStoreEnabledSelector(state);
  const isRoleOffered = (brand: ShoppingBrand, role: RoleId) =>
    role === RoleIds.InStore ? isInStoreOffered && !isInStoreDisabled(brand) : isMember;
  return {
    // If the app was opened for a local market, offer only that one.
    brandId: isCLMIngress(state) ? getCLMBrandId(state) : undefined,
    isBrandOffered: (brand) => isMember || !isInStoreDisabled(brand),
    rolesOf: (brand) => rolesOf(brand).filter((role) => isRoleOffered(brand, role)),
    isTestCustomer: features.isTreskPlenoraTestCustomerSelector(state),
    canDeselectStore: true,
    closesAfterChoice: !features.isOrderMyGroceryEnabledSelector(state),
  };
}

/** The tab's brand contains only the shopping modes available to this customer. */
export const tabStoreSelectorOptions = (brandId: string): StoreSelectorOptions => ({
  brandId,
  isBrandOffered: () => true,
  rolesOf,
  isTestCustomer: false,
  canDeselectStore: false,
  closesAfterChoice: false,
});

/** Ignores shopping modes that this version doesn't know. */
const rolesOf = ({ brandRoles }: ShoppingBrand): readonly RoleId[] =>
  brandRoles.filter((role): role is RoleId => Object.hasOwn(RoleIds, role));
