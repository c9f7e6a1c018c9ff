import { fieldsOf, stringOr } from '~/sdk/model/reading';
import { type IStore, Source, StoreIdType } from '~/sdk/model/stores';
import { isString } from '~/sdk/model/typeGuards';

/** A store chosen in the host's own store selector. */
export type J4StoreSelectorData = {
  readonly name: string;
  readonly city: string;
  readonly postalCode: string;
  readonly countryCode: string;
  readonly store: { readonly storeRegion: string; readonly brandId: string };
};

/** Returns `undefined` if the response names no store. */
export function readJ4StoreSelectorData(response: unknown): J4StoreSelectorData | undefined {
  const { name, city, postalCode, countryCode, store } = fieldsOf(response);
  const { storeRegion, brandId } = fieldsOf(store);
  if (!isString(storeRegion) || !isString(brandId)) return undefined;
  return {
    // Keep unknown fields: the host's selector gets this object back.
    ...fieldsOf(response),
    name: stringOr(name, ''),
    city: stringOr(city, ''),
    postalCode: stringOr(postalCode, ''),
    countryCode: stringOr(countryCode, ''),
    store: { ...fieldsOf(store), storeRegion, brandId },
  };
}

/** The id is empty: the list service doesn't know such stores. Requests identify them by region. */
export const getIStoreFromJ4StoreSelectorData = ({
  name,
  city,
  postalCode,
  countryCode,
  store,
}: J4StoreSelectorData): IStore => ({
  id: '',
  name,
  brandId: store.brandId,
  address: { streetAddress: '', city, stateCode: '', postalCode, countryCode },
  geolocation: null,
  distance: null,
  openingHours: [],
  closingHours: [],
  capabilities: [],
  subscribedForGeofencing: false,
  sourceData: { id: store.storeRegion, idType: StoreIdType.CLM, source: Source.CorvaneLocalMarkets },
});
