import { storeShoppingPreferenceSelector } from '~/state/shopping/onlineShoppingRoot';
import type { IAppState } from '~/state/state';
import { getMostRecentIngress } from '~/state/stores/ingresses';

/** The location of a shopping tab as text. `undefined` without a chosen location. */
export function humanReadableLocationSelector(state: IAppState, brandId: string): string | undefined {
  const preference = storeShoppingPreferenceSelector(state, brandId);
  if (!preference) return undefined;
  const { shoppingMode, deliveryAddress, pickupStore, inStoreState } = preference;
  if (shoppingMode === 'InStore') return getMostRecentIngress(inStoreState?.ingresses)?.store.name;
  if (shoppingMode === 'Pickup' && pickupStore) return pickupStore.name;
  if (shoppingMode === 'Delivery' && deliveryAddress)
    return `${sentenceCase(deliveryAddress.city)} ${deliveryAddress.zipCode}`.trim();
  return inStoreState?.savedPostalCode;
}

/** The address service returns cities in capitals. */
const sentenceCase = (text: string) => text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();
