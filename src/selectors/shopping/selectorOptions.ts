/** Which brands and ways to shop a store selector offers, and where the app's differs from that of a shopping tab. */
import { featureStore } from '~/core/features/current';
import type { ShoppingBrand } from '~/sdk/model/shopping';
import { getCLMBrandId, isCLMIngress } from '~/state/shopping/clmStoreConfig';
import { type RoleId, RoleIds } from '~/state/shopping/places';
import type { SelectorOptions } from '~/state/shopping/selector/selector';
import type { IAppState } from '~/state/state';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';

export function appSelectorOptions(state: IAppState): SelectorOptions {
  const features = featureStore();
  const isMember = features.isSolvoUserSelector(state);
  const inStoreSwitches: Readonly<Record<string, boolean | undefined>> = {
    [GVM_BRAND_ID]: features.isInStoreBrandGVMEnabledSelector(state),
    [BRIZO_BRAND_ID]: features.isInStoreBrandBrizoEnabledSelector(state),
  };
  const isSwitchedOff = ({ id }: ShoppingBrand) => inStoreSwitches[id] === false;
  const isInStoreOffered = features.isIntegratedListStoreSelectorInStoreEnabledSelector(state);
  const isRoleOffered = (brand: ShoppingBrand, role: RoleId) =>
    role === RoleIds.InStore ? isInStoreOffered && !isSwitchedOff(brand) : isMember;
  return {
    // Opened for a local market, the app offers no other.
    brandId: isCLMIngress(state) ? getCLMBrandId(state) : undefined,
    isBrandOffered: (brand) => isMember || !isSwitchedOff(brand),
    rolesOf: (brand) => rolesOf(brand).filter((role) => isRoleOffered(brand, role)),
    isTestCustomer: features.isTreskPlenoraTestCustomerSelector(state),
    canGiveStoreUp: true,
    closesAfterChoice: !features.isOrderMyGroceryEnabledSelector(state),
  };
}

/** The tab's brand already names only what this customer may do. */
export const tabSelectorOptions = (brandId: string): SelectorOptions => ({
  brandId,
  isBrandOffered: () => true,
  rolesOf,
  isTestCustomer: false,
  canGiveStoreUp: false,
  closesAfterChoice: false,
});

/** A brand may have ways to shop that this version does not know. */
const rolesOf = ({ brandRoles }: ShoppingBrand): readonly RoleId[] =>
  brandRoles.filter((role): role is RoleId => Object.hasOwn(RoleIds, role));
