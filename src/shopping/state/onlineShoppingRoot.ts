import type { StoreState } from '~/stores/state/store';

/** How the customer shops at one brand. */
export type BrandShoppingPreference = {
  readonly brandId: string;
  readonly shoppingMode: 'InStore' | 'Delivery' | 'Pickup';
  readonly inStoreState?: Partial<StoreState> & { readonly lastKnownOrbelId?: string };
};

export type OnlineShoppingRootState = {
  readonly cachedOrbel: { readonly locationId?: string };
  readonly storeSelections: Readonly<Record<string, BrandShoppingPreference>>;
};
