import { fieldsOf, stringOr } from '~/sdk/model/reading';
import { type IStore, Source, StoreIdType } from '~/sdk/model/stores';
import { isString } from '~/sdk/model/typeGuards';

/** A store as the host's own selector hands it over. */
export type J4StoreSelectorData = {
  readonly name: string;
  readonly city: string;
  readonly postalCode: string;
  readonly countryCode: string;
  readonly store: { readonly storeRegion: string; readonly brandId: string };
};

/** `undefined` where it does not name a store. */
export function readJ4StoreSelectorData(response: unknown): J4StoreSelectorData | undefined {
  const { name, city, postalCode, countryCode, store } = fieldsOf(response);
  const { storeRegion, brandId } = fieldsOf(store);
  if (!isString(storeRegion) || !isString(brandId)) return undefined;
  return {
    // The host's own selector gets the data back, with whatever else it has put in.
    ...fieldsOf(response),
    name: stringOr(name, ''),
    city: stringOr(city, ''),
    postalCode: stringOr(postalCode, ''),
    countryCode: stringOr(countryCode, ''),
    store: { ...fieldsOf(store), storeRegion, brandId },
  };
}

/** The list service knows no such place, so it has no id; its region stands for it in requests. */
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
